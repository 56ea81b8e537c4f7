{
  'targets': [
    {
      'target_name': 'murel-audio',
      'sources': ['murel-audio.cc'],
      'defines': ['NAPI_VERSION=8', 'NOMINMAX', 'WIN32_LEAN_AND_MEAN'],
      'libraries': ['mmdevapi.lib', 'ole32.lib'],
      'msvs_settings': {'VCCLCompilerTool': {'AdditionalOptions': ['/utf-8', '/W4']}},
    },
    {
      # The program loads it from beside this file.
      'target_name': 'colocar',
      'type': 'none',
      'dependencies': ['murel-audio'],
      'copies': [{'files': ['<(PRODUCT_DIR)/murel-audio.node'], 'destination': '<(module_root_dir)'}],
    },
  ],
}
