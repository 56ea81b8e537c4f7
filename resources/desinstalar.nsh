; Part of the installer. An update runs the old uninstaller too, and keeps what the user chose.
!macro customUnInstall
  ${ifNot} ${isUpdated}
    ; Electron names the "start with Windows" entry after the program's id.
    DeleteRegValue HKCU "Software\Microsoft\Windows\CurrentVersion\Run" "${APP_ID}"
    DeleteRegValue HKCU "Software\Microsoft\Windows\CurrentVersion\Explorer\StartupApproved\Run" "${APP_ID}"
  ${endIf}
!macroend
