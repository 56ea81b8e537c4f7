// The computer's sound without that of one process and all that it started. README.md tells what callers see.

#include <windows.h>

#include <audioclient.h>
#include <audioclientactivationparams.h>
#include <mmdeviceapi.h>
#include <node_api.h>
#include <wrl/client.h>

#include <atomic>
#include <cstring>
#include <memory>
#include <thread>
#include <vector>

using Microsoft::WRL::ComPtr;

namespace {

constexpr DWORD kTaxa = 48000;
constexpr WORD kCanais = 2;
constexpr WORD kBytesPorQuadro = kCanais * sizeof(float);
// In units of 100 ns: what Windows keeps for us while a game takes the processor.
constexpr REFERENCE_TIME kReserva = 200 * 10000;
constexpr DWORD kEsperaDoInicioMs = 2000;
// A second of blocks. Past that the page is not listening, and sound is dropped.
constexpr size_t kMaiorFila = 100;
// Windows 10, version 2004: the first that can leave a process out.
constexpr DWORD kPrimeiroWindows = 19041;

// An event of the system, which threads wait for.
class Sinal {
 public:
  explicit Sinal(bool fica) : handle_(CreateEventW(nullptr, fica, FALSE, nullptr)) {}
  ~Sinal() { CloseHandle(handle_); }
  Sinal(const Sinal&) = delete;
  Sinal& operator=(const Sinal&) = delete;
  void Dar() { SetEvent(handle_); }
  HANDLE handle() const { return handle_; }

 private:
  const HANDLE handle_;
};

// What the thread of JavaScript and that of one capture say to each other.
struct Recado {
  Sinal parar{true};
  Sinal decidido{true};
  // Whether sound flows, once decided.
  std::atomic<bool> comecou{false};
};

// ---- From the capture's thread to the page's events ----

enum class Tipo { kFormato, kDados, kErro };

struct Evento {
  Tipo tipo;
  std::vector<BYTE> pcm;
};

// The capture that may speak. Only the thread of JavaScript touches these two; 0 is none.
uintptr_t atual = 0;
std::shared_ptr<Recado> recado_atual;

// Runs on the thread of JavaScript.
void Entregar(napi_env env, napi_value on_event, void* captura, void* dado) {
  const std::unique_ptr<Evento> evento(static_cast<Evento*>(dado));
  // The program is closing, or this capture was stopped with blocks still on their way.
  if (!env || reinterpret_cast<uintptr_t>(captura) != atual) return;

  napi_value args[3];
  size_t quantos = 1;
  switch (evento->tipo) {
    case Tipo::kFormato:
      napi_create_string_utf8(env, "format", NAPI_AUTO_LENGTH, &args[0]);
      napi_create_uint32(env, kTaxa, &args[1]);
      napi_create_uint32(env, kCanais, &args[2]);
      quantos = 3;
      break;
    case Tipo::kDados:
      napi_create_string_utf8(env, "data", NAPI_AUTO_LENGTH, &args[0]);
      // A copy: Electron takes no memory from outside its own heap.
      if (napi_create_buffer_copy(env, evento->pcm.size(), evento->pcm.data(), nullptr, &args[1]) != napi_ok) return;
      quantos = 2;
      break;
    case Tipo::kErro:
      napi_create_string_utf8(env, "error", NAPI_AUTO_LENGTH, &args[0]);
      break;
  }
  napi_value nada;
  napi_get_undefined(env, &nada);
  napi_call_function(env, nada, on_event, quantos, args, nullptr);
}

// ---- The capture, on a thread of its own ----

// A request for the sound of all processes but some. Windows keeps this object until it has answered, which may be after
// the capture gave up: so all that Windows needs lies in it.
class Abertura final : public IActivateAudioInterfaceCompletionHandler {
 public:
  explicit Abertura(DWORD sem_este) {
    pedido_.ActivationType = AUDIOCLIENT_ACTIVATION_TYPE_PROCESS_LOOPBACK;
    pedido_.ProcessLoopbackParams.TargetProcessId = sem_este;
    pedido_.ProcessLoopbackParams.ProcessLoopbackMode = PROCESS_LOOPBACK_MODE_EXCLUDE_TARGET_PROCESS_TREE;
    parametros_.vt = VT_BLOB;
    parametros_.blob.cbSize = sizeof(pedido_);
    parametros_.blob.pBlobData = reinterpret_cast<BYTE*>(&pedido_);
  }

  HRESULT Pedir(IActivateAudioInterfaceAsyncOperation** operacao) {
    return ActivateAudioInterfaceAsync(VIRTUAL_AUDIO_DEVICE_PROCESS_LOOPBACK, __uuidof(IAudioClient), &parametros_,
                                       this, operacao);
  }
  HANDLE pronta() const { return pronta_.handle(); }

  HRESULT STDMETHODCALLTYPE ActivateCompleted(IActivateAudioInterfaceAsyncOperation*) override {
    pronta_.Dar();
    return S_OK;
  }
  HRESULT STDMETHODCALLTYPE QueryInterface(REFIID iid, void** objeto) override {
    // IAgileObject has no methods: it says that any thread may call, which Windows insists on.
    if (iid != __uuidof(IUnknown) && iid != __uuidof(IAgileObject) &&
        iid != __uuidof(IActivateAudioInterfaceCompletionHandler)) {
      *objeto = nullptr;
      return E_NOINTERFACE;
    }
    *objeto = static_cast<IActivateAudioInterfaceCompletionHandler*>(this);
    AddRef();
    return S_OK;
  }
  ULONG STDMETHODCALLTYPE AddRef() override { return ++referencias_; }
  ULONG STDMETHODCALLTYPE Release() override {
    const ULONG restam = --referencias_;
    if (!restam) delete this;
    return restam;
  }

 private:
  ~Abertura() = default;
  std::atomic<ULONG> referencias_{1};
  AUDIOCLIENT_ACTIVATION_PARAMS pedido_ = {};
  PROPVARIANT parametros_ = {};
  Sinal pronta_{true};
};

class Captura {
 public:
  Captura(napi_threadsafe_function on_event, std::shared_ptr<Recado> recado)
      : on_event_(on_event), recado_(std::move(recado)) {}

  // Tells whether sound flows, then captures until told to stop.
  void Rodar(DWORD sem_este) {
    const bool com = SUCCEEDED(CoInitializeEx(nullptr, COINIT_MULTITHREADED));
    {
      ComPtr<IAudioClient> cliente;
      ComPtr<IAudioCaptureClient> leitor;
      const bool abriu = com && Abrir(sem_este, &cliente) && Preparar(cliente.Get(), &leitor);
      recado_->comecou = abriu;
      recado_->decidido.Dar();
      if (abriu) {
        Avisar({Tipo::kFormato, {}});
        if (!Ler(leitor.Get())) Avisar({Tipo::kErro, {}});
        cliente->Stop();
      }
    }
    if (com) CoUninitialize();
    if (!fechando_) napi_release_threadsafe_function(on_event_, napi_tsfn_release);
  }

 private:
  bool Abrir(DWORD sem_este, IAudioClient** cliente) {
    ComPtr<Abertura> abertura;
    abertura.Attach(new Abertura(sem_este));
    ComPtr<IActivateAudioInterfaceAsyncOperation> operacao;
    if (FAILED(abertura->Pedir(&operacao))) return false;
    const HANDLE esperas[] = {recado_->parar.handle(), abertura->pronta()};
    if (WaitForMultipleObjects(2, esperas, FALSE, INFINITE) != WAIT_OBJECT_0 + 1) return false;

    HRESULT resultado = E_FAIL;
    ComPtr<IUnknown> aberto;
    if (FAILED(operacao->GetActivateResult(&resultado, &aberto)) || FAILED(resultado) || !aberto) return false;
    return SUCCEEDED(aberto->QueryInterface(__uuidof(IAudioClient), reinterpret_cast<void**>(cliente)));
  }

  // This device has no format of its own: Windows converts to the one asked for.
  bool Preparar(IAudioClient* cliente, IAudioCaptureClient** leitor) {
    WAVEFORMATEX formato = {};
    formato.wFormatTag = WAVE_FORMAT_IEEE_FLOAT;
    formato.nChannels = kCanais;
    formato.nSamplesPerSec = kTaxa;
    formato.wBitsPerSample = 8 * sizeof(float);
    formato.nBlockAlign = kBytesPorQuadro;
    formato.nAvgBytesPerSec = kTaxa * kBytesPorQuadro;
    const DWORD modo = AUDCLNT_STREAMFLAGS_LOOPBACK | AUDCLNT_STREAMFLAGS_EVENTCALLBACK;
    return SUCCEEDED(cliente->Initialize(AUDCLNT_SHAREMODE_SHARED, modo, kReserva, 0, &formato, nullptr)) &&
           SUCCEEDED(cliente->SetEventHandle(ha_som_.handle())) &&
           SUCCEEDED(cliente->GetService(__uuidof(IAudioCaptureClient), reinterpret_cast<void**>(leitor))) &&
           SUCCEEDED(cliente->Start());
  }

  // Hands over sound until told to stop; false when it broke off by itself.
  bool Ler(IAudioCaptureClient* leitor) {
    const HANDLE esperas[] = {recado_->parar.handle(), ha_som_.handle()};
    for (;;) {
      const DWORD qual = WaitForMultipleObjects(2, esperas, FALSE, INFINITE);
      if (qual == WAIT_OBJECT_0) return true;
      if (qual != WAIT_OBJECT_0 + 1) return false;
      for (;;) {
        BYTE* som = nullptr;
        UINT32 quadros = 0;
        DWORD marcas = 0;
        const HRESULT resultado = leitor->GetBuffer(&som, &quadros, &marcas, nullptr, nullptr);
        if (FAILED(resultado)) return false;
        if (resultado == AUDCLNT_S_BUFFER_EMPTY || !quadros) break;
        std::vector<BYTE> pcm(size_t{quadros} * kBytesPorQuadro);
        // A block marked silent holds anything; ours is all zeros already.
        if (!(marcas & AUDCLNT_BUFFERFLAGS_SILENT)) std::memcpy(pcm.data(), som, pcm.size());
        if (FAILED(leitor->ReleaseBuffer(quadros))) return false;
        Avisar({Tipo::kDados, std::move(pcm)});
        if (fechando_) return true;
      }
    }
  }

  void Avisar(Evento evento) {
    if (fechando_) return;
    auto dado = std::make_unique<Evento>(std::move(evento));
    // Sound that finds the queue full is dropped; what happens to the capture has to arrive.
    const auto modo = dado->tipo == Tipo::kDados ? napi_tsfn_nonblocking : napi_tsfn_blocking;
    const napi_status estado = napi_call_threadsafe_function(on_event_, dado.get(), modo);
    if (estado == napi_ok) dado.release();
    // From then on the function may not even be released.
    if (estado == napi_closing) fechando_ = true;
  }

  const napi_threadsafe_function on_event_;
  const std::shared_ptr<Recado> recado_;
  Sinal ha_som_{false};
  bool fechando_ = false;
};

// ---- What JavaScript calls ----

bool Disponivel() {
  // GetVersionEx answers what the program's manifest claims; this one tells the truth.
  using RtlGetVersion = LONG(WINAPI*)(OSVERSIONINFOW*);
  const auto obter = reinterpret_cast<RtlGetVersion>(
      reinterpret_cast<void*>(GetProcAddress(GetModuleHandleW(L"ntdll.dll"), "RtlGetVersion")));
  OSVERSIONINFOW versao = {};
  versao.dwOSVersionInfoSize = sizeof(versao);
  return obter && obter(&versao) == 0 && versao.dwBuildNumber >= kPrimeiroWindows;
}

void PararAtual() {
  if (recado_atual) recado_atual->parar.Dar();
  recado_atual.reset();
  atual = 0;
}

napi_value Start(napi_env env, napi_callback_info info) {
  size_t quantos = 2;
  napi_value args[2];
  uint32_t sem_este = 0;
  napi_valuetype tipo = napi_undefined;
  napi_get_cb_info(env, info, &quantos, args, nullptr, nullptr);
  if (quantos < 2 || napi_get_value_uint32(env, args[0], &sem_este) != napi_ok ||
      napi_typeof(env, args[1], &tipo) != napi_ok || tipo != napi_function) {
    napi_throw_type_error(env, nullptr, "start(excludePid, onEvent)");
    return nullptr;
  }
  PararAtual();

  static uintptr_t ultima = 0;
  const uintptr_t esta = ++ultima;
  napi_value nome;
  napi_create_string_utf8(env, "murel-audio", NAPI_AUTO_LENGTH, &nome);
  napi_threadsafe_function on_event = nullptr;
  if (napi_create_threadsafe_function(env, args[1], nullptr, nome, kMaiorFila, 1, nullptr, nullptr,
                                      reinterpret_cast<void*>(esta), Entregar, &on_event) != napi_ok) {
    napi_throw_error(env, nullptr, "sem memória para os eventos do som");
    return nullptr;
  }
  // A capture does not keep the program open.
  napi_unref_threadsafe_function(env, on_event);

  // The thread owns what it uses: a sound driver that hangs must not take the program with it.
  auto recado = std::make_shared<Recado>();
  std::thread([on_event, recado, sem_este] { Captura(on_event, recado).Rodar(sem_este); }).detach();

  WaitForSingleObject(recado->decidido.handle(), kEsperaDoInicioMs);
  const bool ok = recado->comecou;
  if (ok) {
    atual = esta;
    recado_atual = std::move(recado);
  } else {
    recado->parar.Dar();
  }
  napi_value resultado;
  napi_get_boolean(env, ok, &resultado);
  return resultado;
}

napi_value Stop(napi_env, napi_callback_info) {
  PararAtual();
  return nullptr;
}

}  // namespace

NAPI_MODULE_INIT() {
  napi_value disponivel;
  napi_get_boolean(env, Disponivel(), &disponivel);
  const napi_property_descriptor membros[] = {
      {"disponivel", nullptr, nullptr, nullptr, nullptr, disponivel, napi_enumerable, nullptr},
      {"start", nullptr, Start, nullptr, nullptr, nullptr, napi_enumerable, nullptr},
      {"stop", nullptr, Stop, nullptr, nullptr, nullptr, napi_enumerable, nullptr},
  };
  napi_define_properties(env, exports, std::size(membros), membros);
  return exports;
}
