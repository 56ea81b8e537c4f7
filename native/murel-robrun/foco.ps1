# Tells Murel when and where to show its ROB RUN panel. It only asks Windows about one key and the window in front. It
# hooks nothing, and neither opens the game's process nor reads its memory.
#
#   powershell.exe -File foco.ps1 -Pai <id of the process to end with>
#
# Output, a line at the start and one for each change:
#   1 1 0 0 1920 1080    the key left of 1 is held; the game is in front; left, top, right and bottom of its window in
#                        pixels (else all 0)
#
# It ends with that process, and on any failure: Murel starts it again while the game runs.
# Plain ASCII, and C# 5: that is what Windows PowerShell reads and compiles.

param([int] $Pai)

$ErrorActionPreference = 'Stop'

$own = @'
using System;
using System.Diagnostics;
using System.Runtime.InteropServices;

static class Win32
{
    const int PerMonitorAware = -3;
    const uint ScanCodeToKey = 1;

    [DllImport("user32.dll")] public static extern short GetAsyncKeyState(int code);
    [DllImport("user32.dll")] public static extern IntPtr GetForegroundWindow();
    [DllImport("user32.dll")] public static extern bool GetWindowRect(IntPtr window, out Rect edges);
    [DllImport("user32.dll")] static extern uint GetWindowThreadProcessId(IntPtr window, out int process);
    [DllImport("user32.dll")] static extern IntPtr GetKeyboardLayout(uint thread);
    [DllImport("user32.dll")] static extern uint MapVirtualKeyEx(uint code, uint how, IntPtr layout);
    [DllImport("user32.dll")] static extern IntPtr SetThreadDpiAwarenessContext(IntPtr context);

    // Else Windows scales what it tells on scaled displays.
    public static void UseRealPixels()
    {
        SetThreadDpiAwarenessContext(new IntPtr(PerMonitorAware));
    }

    // The virtual key at a place of the keyboard, in the layout that this window types in.
    public static int KeyAt(uint scanCode, IntPtr window)
    {
        int process;
        return (int)MapVirtualKeyEx(scanCode, ScanCodeToKey, GetKeyboardLayout(GetWindowThreadProcessId(window, out process)));
    }

    public static int ProcessOf(IntPtr window)
    {
        int process;
        return GetWindowThreadProcessId(window, out process) == 0 ? 0 : process;
    }

    public static string NameOf(int process)
    {
        try
        {
            using (Process owner = Process.GetProcessById(process)) return owner.ProcessName;
        }
        catch (SystemException) { return ""; } // it has just ended
    }
}

public static class Foco
{
    // Left of 1, above Tab. What it types, and so its virtual key, differs from layout to layout.
    const uint PanelScanCode = 0x29;
    // By program, since a folder or a page may have the game's title too.
    static readonly string[] GameNames = { "robrun", "rob run", "robrun-win64-shipping" };

    static int lastProcess;
    static bool lastWasGame;

    // A name costs a list of all processes, so it is asked for only when another one comes to the front.
    static bool IsGame(IntPtr window)
    {
        int process = Win32.ProcessOf(window);
        if (process != lastProcess) lastWasGame = Array.IndexOf(GameNames, Win32.NameOf(process).ToLowerInvariant()) >= 0;
        lastProcess = process;
        return lastWasGame;
    }

    static string Look()
    {
        IntPtr window = Win32.GetForegroundWindow();
        bool held = Win32.GetAsyncKeyState(Win32.KeyAt(PanelScanCode, window)) < 0;
        Rect edges = new Rect();
        bool inFront = IsGame(window) && Win32.GetWindowRect(window, out edges);
        return Watcher.Line(held, inFront, edges);
    }

    public static void Watch(int parentId)
    {
        Win32.UseRealPixels();
        Watcher.Follow(parentId, Look);
    }
}
'@

$common = [System.IO.File]::ReadAllText([System.IO.Path]::Combine($PSScriptRoot, '..\murel-paineis\Watcher.cs'))
Add-Type -TypeDefinition ($own + "`n" + $common)

[Foco]::Watch($Pai)
