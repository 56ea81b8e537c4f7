# Reads the text of one picture with Windows' own text recognition: the amount of a ROB RUN sale, which Murel has cut
# out of a capture of the screen. Nothing leaves the machine.
#
#   powershell.exe -File ocr.ps1 -Arquivo <path of a PNG>
#
# Output, a line for each line of text:
#   linha: 12.500
#
# A failure is told on the error output. Exit code 2: Windows has no language to recognise text in; 1: anything else.
# Plain ASCII: that is what Windows PowerShell reads.

param([string] $Arquivo)

$ErrorActionPreference = 'Stop'

# PowerShell can't await: the operation is turned into a task, which can be waited for.
function Wait-Operation($operation, [type] $resultType) {
    $asTask = [System.WindowsRuntimeSystemExtensions].GetMethods() | Where-Object {
        $_.Name -eq 'AsTask' -and $_.GetParameters().Count -eq 1 -and $_.GetParameters()[0].ParameterType.Name -eq 'IAsyncOperation`1'
    } | Select-Object -First 1
    $task = $asTask.MakeGenericMethod($resultType).Invoke($null, @($operation))
    return $task.GetAwaiter().GetResult()
}

# Every language has digits: the user's own if it can, else any that is installed.
function New-Engine {
    $engine = [Windows.Media.Ocr.OcrEngine]::TryCreateFromUserProfileLanguages()
    foreach ($language in [Windows.Media.Ocr.OcrEngine]::AvailableRecognizerLanguages) {
        if (-not $engine) { $engine = [Windows.Media.Ocr.OcrEngine]::TryCreateFromLanguage($language) }
    }
    return $engine
}

function Read-Bitmap([string] $path) {
    $bytes = New-Object System.IO.MemoryStream -ArgumentList (, [System.IO.File]::ReadAllBytes($path))
    $stream = [System.IO.WindowsRuntimeStreamExtensions]::AsRandomAccessStream($bytes)
    $decoder = Wait-Operation ([Windows.Graphics.Imaging.BitmapDecoder]::CreateAsync($stream)) ([Windows.Graphics.Imaging.BitmapDecoder])
    return Wait-Operation ($decoder.GetSoftwareBitmapAsync()) ([Windows.Graphics.Imaging.SoftwareBitmap])
}

try {
    Add-Type -AssemblyName System.Runtime.WindowsRuntime
    $null = [Windows.Media.Ocr.OcrEngine, Windows.Foundation, ContentType = WindowsRuntime]
    $null = [Windows.Media.Ocr.OcrResult, Windows.Foundation, ContentType = WindowsRuntime]
    $null = [Windows.Graphics.Imaging.BitmapDecoder, Windows.Foundation, ContentType = WindowsRuntime]
    $null = [Windows.Graphics.Imaging.SoftwareBitmap, Windows.Foundation, ContentType = WindowsRuntime]

    $engine = New-Engine
    if (-not $engine) {
        [Console]::Error.WriteLine('nenhum idioma de reconhecimento de texto instalado no Windows')
        exit 2
    }
    $result = Wait-Operation ($engine.RecognizeAsync((Read-Bitmap $Arquivo))) ([Windows.Media.Ocr.OcrResult])
    foreach ($line in $result.Lines) {
        [Console]::Out.WriteLine('linha: ' + $line.Text)
    }
} catch {
    [Console]::Error.WriteLine($_.Exception.GetBaseException().Message)
    exit 1
}
