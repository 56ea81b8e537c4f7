# Tells Murel when to show its League panel: while Tab is held and the game is in front. It only asks Windows about that
# one key and about the window in front. It hooks nothing, and neither opens the game's process nor reads its memory.
#
#   powershell.exe -File tab.ps1 -Pai <id of the process to end with>
#
# Output, a line at the start and one for each change:
#   1 1 0 0 1920 1080    Tab is held; the game is in front; left, top, right and bottom of its window in pixels (else
#                        all 0)
#
# It ends with that process, and on any failure: Murel starts it again while the match lasts.
# Plain ASCII, and C# 5: that is what Windows PowerShell reads and compiles.

param([int] $Pai)

$ErrorActionPreference = 'Stop'

$own = @'
using System;
using System.Runtime.InteropServices;
using System.Text;

static class Win32
{
    const int PerMonitorAware = -3;

    [DllImport("user32.dll")]
    public static extern short GetAsyncKeyState(int code);

    [DllImport("user32.dll")]
    public static extern IntPtr GetForegroundWindow();

    [DllImport("user32.dll", CharSet = CharSet.Unicode)]
    public static extern int GetWindowText(IntPtr window, StringBuilder text, int size);

    [DllImport("user32.dll")]
    public static extern bool GetWindowRect(IntPtr window, out Rect edges);

    [DllImport("user32.dll")]
    static extern IntPtr SetThreadDpiAwarenessContext(IntPtr context);

    // Else Windows scales what it tells on scaled displays.
    public static void UseRealPixels()
    {
        SetThreadDpiAwarenessContext(new IntPtr(PerMonitorAware));
    }
}

public static class Tab
{
    const int TabKey = 0x09;
    const int AltKey = 0x12;
    // The game's title in every language. The client, where no match is played, is called "League of Legends" alone.
    const string GameTitle = "League of Legends (TM) Client";

    static bool IsDown(int code)
    {
        return Win32.GetAsyncKeyState(code) < 0;
    }

    static bool IsGame(IntPtr window)
    {
        StringBuilder title = new StringBuilder(GameTitle.Length + 2);
        Win32.GetWindowText(window, title, title.Capacity);
        return title.ToString() == GameTitle;
    }

    static string Look()
    {
        // Alt+Tab is on its way out of the game.
        bool held = IsDown(TabKey) && !IsDown(AltKey);
        IntPtr window = Win32.GetForegroundWindow();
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

[Tab]::Watch($Pai)
