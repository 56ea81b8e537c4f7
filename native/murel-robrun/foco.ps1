# Tells Murel when and where to show its ROB RUN panel. It only asks Windows about one key, the window in front and the
# monitors. It hooks nothing, and neither opens the game's process nor reads its memory.
#
#   powershell.exe -File foco.ps1 -Pai <id of the process to end with>
#
# Output, a line at the start and one for each change:
#   1 1 0 0 1280 720    the key left of 1 is held; the game is in front; left, top, right and bottom of its window (else
#                       all 0). These are Electron's coordinates: a monitor of 1920 x 1080 at 150 % is 1280 x 720.
#
# It ends with that process, and on any failure: Murel starts it again while the game runs.
# Plain ASCII, and C# 5: that is what Windows PowerShell reads and compiles.

param([int] $Pai)

$ErrorActionPreference = 'Stop'

$own = @'
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Runtime.InteropServices;

class Display
{
    public Rect Pixels;
    public double Scale;
    // Its corner in Electron's coordinates.
    public double X, Y;
}

static class Win32
{
    const int PerMonitorAware = -3;
    const uint ScanCodeToKey = 1;
    const int EffectiveDpi = 0;

    delegate bool MonitorFound(IntPtr monitor, IntPtr dc, ref Rect edges, IntPtr data);

    [DllImport("user32.dll")] public static extern short GetAsyncKeyState(int code);
    [DllImport("user32.dll")] public static extern IntPtr GetForegroundWindow();
    [DllImport("user32.dll")] public static extern bool GetWindowRect(IntPtr window, out Rect edges);
    [DllImport("user32.dll")] static extern uint GetWindowThreadProcessId(IntPtr window, out int process);
    [DllImport("user32.dll")] static extern IntPtr GetKeyboardLayout(uint thread);
    [DllImport("user32.dll")] static extern uint MapVirtualKeyEx(uint code, uint how, IntPtr layout);
    [DllImport("user32.dll")] static extern IntPtr SetThreadDpiAwarenessContext(IntPtr context);
    [DllImport("user32.dll")] static extern bool EnumDisplayMonitors(IntPtr dc, IntPtr clip, MonitorFound found, IntPtr data);
    [DllImport("shcore.dll")] static extern int GetDpiForMonitor(IntPtr monitor, int kind, out uint x, out uint y);

    // Else Windows scales what it tells by rules that are not Electron's.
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

    public static List<Display> Displays()
    {
        List<Display> all = new List<Display>();
        EnumDisplayMonitors(IntPtr.Zero, IntPtr.Zero, delegate(IntPtr monitor, IntPtr dc, ref Rect edges, IntPtr data)
        {
            uint dpi, same;
            bool known = GetDpiForMonitor(monitor, EffectiveDpi, out dpi, out same) == 0;
            all.Add(new Display { Pixels = edges, Scale = known ? dpi / 96.0 : 1 });
            return true;
        }, IntPtr.Zero);
        return all;
    }
}

// Electron shrinks each monitor by its own scale, and keeps those that touch touching, from the primary one outwards.
static class Desktop
{
    // How far from its neighbour's start a monitor starts, along one axis.
    static double Offset(int start, int end, double scale, int neighbourStart, int neighbourEnd, double neighbourScale)
    {
        double size = (end - start) / scale, neighbourSize = (neighbourEnd - neighbourStart) / neighbourScale;
        if (start == neighbourStart) return 0;
        if (end == neighbourStart) return -size;
        if (end == neighbourEnd) return neighbourSize - size;
        return (start - neighbourStart) / (start > neighbourStart ? neighbourScale : scale);
    }

    static bool Touch(Rect a, Rect b)
    {
        return a.Left <= b.Right && b.Left <= a.Right && a.Top <= b.Bottom && b.Top <= a.Bottom;
    }

    static List<Display> Arrange(List<Display> all)
    {
        List<Display> placed = all.FindAll(one => one.Pixels.Left == 0 && one.Pixels.Top == 0);
        for (int i = 0; i < placed.Count; i++)
        {
            Display neighbour = placed[i];
            foreach (Display next in all)
            {
                Rect a = next.Pixels, b = neighbour.Pixels;
                if (placed.Contains(next) || !Touch(a, b)) continue;
                next.X = neighbour.X + Offset(a.Left, a.Right, next.Scale, b.Left, b.Right, neighbour.Scale);
                next.Y = neighbour.Y + Offset(a.Top, a.Bottom, next.Scale, b.Top, b.Bottom, neighbour.Scale);
                placed.Add(next);
            }
        }
        return placed;
    }

    static long Shared(Rect a, Rect b)
    {
        long width = Math.Min(a.Right, b.Right) - Math.Max(a.Left, b.Left);
        long height = Math.Min(a.Bottom, b.Bottom) - Math.Max(a.Top, b.Top);
        return Math.Max(0, width) * Math.Max(0, height);
    }

    // A window's edges, by the monitor that shows most of it.
    public static Rect FromPixels(Rect window)
    {
        Display on = null;
        foreach (Display one in Arrange(Win32.Displays()))
            if (on == null || Shared(one.Pixels, window) > Shared(on.Pixels, window)) on = one;
        if (on == null) return window;
        Func<int, int> x = pixel => (int)Math.Round(on.X + (pixel - on.Pixels.Left) / on.Scale);
        Func<int, int> y = pixel => (int)Math.Round(on.Y + (pixel - on.Pixels.Top) / on.Scale);
        return new Rect { Left = x(window.Left), Top = y(window.Top), Right = x(window.Right), Bottom = y(window.Bottom) };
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
        Rect pixels = new Rect();
        bool inFront = IsGame(window) && Win32.GetWindowRect(window, out pixels);
        Rect edges = inFront ? Desktop.FromPixels(pixels) : new Rect();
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
