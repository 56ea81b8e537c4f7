# Accepts Counter-Strike 2 matches for Murel. It looks at the middle of the game's window as a person would, and clicks
# the green button once Windows' text recognition has read "ACEITAR" or "ACCEPT" on it twice in a row. It hooks nothing,
# reads none of the game's memory, and keeps no picture.
#
#   powershell.exe -File accept.ps1
#
# Input, a command a line: "scan" or "pause". Output, a line at the start and one for each command: {"state":"waiting"}
#   ready, ocr-unavailable    at the start
#   background                the game is not in front
#   waiting                   no prompt
#   detected, clicked, sent   the prompt: seen once, clicked now, clicked before
#   input-blocked             a key or button is held, or the click would not reach the game
#   capture-unavailable       no picture of the window
#   paused                    the answer to "pause"
#
# It ends with its input. Plain ASCII, and C# 5: that is what Windows PowerShell reads and compiles.

$ErrorActionPreference = 'Stop'

Add-Type -TypeDefinition @'
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text.RegularExpressions;
using System.Threading;

public struct Box
{
    public int X, Y, Width, Height;

    public Box(int x, int y, int width, int height)
    {
        X = x; Y = y; Width = width; Height = height;
    }

    public int CenterX { get { return X + Width / 2; } }
    public int CenterY { get { return Y + Height / 2; } }

    public bool Holds(int x, int y)
    {
        return x >= X && x < X + Width && y >= Y && y < Y + Height;
    }
}

static class Win32
{
    [StructLayout(LayoutKind.Sequential)]
    public struct Point { public int X, Y; }

    [StructLayout(LayoutKind.Sequential)]
    public struct Rect { public int Left, Top, Right, Bottom; }

    [StructLayout(LayoutKind.Sequential)]
    public struct BitmapHeader
    {
        public int Size, Width, Height;
        public short Planes, Bits;
        public int Compression, ImageSize, PerMeterX, PerMeterY, ColorsUsed, ColorsImportant;
    }

    [StructLayout(LayoutKind.Sequential)]
    public struct Mouse { public int X, Y, Data, Flags, Time; public IntPtr Extra; }

    [StructLayout(LayoutKind.Sequential)]
    public struct Input { public int Type; public Mouse Mouse; }

    [DllImport("user32.dll")] public static extern short GetAsyncKeyState(int code);
    [DllImport("user32.dll")] static extern IntPtr GetForegroundWindow();
    [DllImport("user32.dll")] static extern int GetWindowThreadProcessId(IntPtr window, out int process);
    [DllImport("user32.dll")] static extern bool GetClientRect(IntPtr window, out Rect edges);
    [DllImport("user32.dll")] static extern bool ClientToScreen(IntPtr window, ref Point point);
    [DllImport("user32.dll")] static extern IntPtr WindowFromPoint(Point point);
    [DllImport("user32.dll")] static extern bool SetCursorPos(int x, int y);
    [DllImport("user32.dll")] static extern bool GetCursorPos(out Point point);
    [DllImport("user32.dll")] static extern int SendInput(int count, Input[] inputs, int size);
    [DllImport("user32.dll")] static extern int GetSystemMetrics(int index);
    [DllImport("user32.dll")] static extern IntPtr SetThreadDpiAwarenessContext(IntPtr context);
    [DllImport("user32.dll")] static extern IntPtr GetDC(IntPtr window);
    [DllImport("user32.dll")] static extern int ReleaseDC(IntPtr window, IntPtr dc);
    [DllImport("gdi32.dll")] static extern IntPtr CreateCompatibleDC(IntPtr dc);
    [DllImport("gdi32.dll")] static extern IntPtr CreateCompatibleBitmap(IntPtr dc, int width, int height);
    [DllImport("gdi32.dll")] static extern IntPtr SelectObject(IntPtr dc, IntPtr item);
    [DllImport("gdi32.dll")] static extern bool DeleteObject(IntPtr item);
    [DllImport("gdi32.dll")] static extern bool DeleteDC(IntPtr dc);
    [DllImport("gdi32.dll")]
    static extern bool BitBlt(IntPtr to, int x, int y, int width, int height, IntPtr from, int fromX, int fromY, int how);
    [DllImport("gdi32.dll")]
    static extern int GetDIBits(IntPtr dc, IntPtr bitmap, int first, int lines, [Out] byte[] bits, ref BitmapHeader header, int usage);

    const int PerMonitorAware = -3, SourceCopy = 0xCC0020, ButtonsSwapped = 23;
    const int LeftDown = 0x02, RightDown = 0x08; // twice each is its release
    const int HoverMs = 80, PressMs = 40;

    // Else a scaled display gives sizes that are not its pixels.
    public static void UseRealPixels()
    {
        SetThreadDpiAwarenessContext(new IntPtr(PerMonitorAware));
    }

    static bool IsGame(IntPtr window)
    {
        int id;
        if (GetWindowThreadProcessId(window, out id) == 0) return false;
        try
        {
            using (Process owner = Process.GetProcessById(id))
                return owner.ProcessName.Equals("cs2", StringComparison.OrdinalIgnoreCase);
        }
        catch (SystemException) { return false; } // it has just ended
    }

    // Where the game draws, if it is in front.
    public static Box? GameInFront()
    {
        IntPtr window = GetForegroundWindow();
        Rect size;
        Point corner = new Point();
        if (!IsGame(window) || !GetClientRect(window, out size) || !ClientToScreen(window, ref corner)) return null;
        return new Box(corner.X, corner.Y, size.Right, size.Bottom);
    }

    // Blue, green, red and a spare byte for each pixel, from the top down.
    public static byte[] Capture(Box area)
    {
        IntPtr screen = GetDC(IntPtr.Zero), copy = CreateCompatibleDC(screen);
        IntPtr bitmap = CreateCompatibleBitmap(screen, area.Width, area.Height);
        try
        {
            IntPtr before = SelectObject(copy, bitmap);
            bool copied = BitBlt(copy, 0, 0, area.Width, area.Height, screen, area.X, area.Y, SourceCopy);
            SelectObject(copy, before);
            BitmapHeader header = new BitmapHeader { Size = 40, Width = area.Width, Height = -area.Height, Planes = 1, Bits = 32 };
            byte[] pixels = new byte[area.Width * area.Height * 4];
            return copied && GetDIBits(copy, bitmap, 0, area.Height, pixels, ref header, 0) == area.Height ? pixels : null;
        }
        finally
        {
            DeleteObject(bitmap);
            DeleteDC(copy);
            ReleaseDC(IntPtr.Zero, screen);
        }
    }

    static bool Send(int flags)
    {
        Input[] input = { new Input { Mouse = new Mouse { Flags = flags } } };
        return SendInput(1, input, Marshal.SizeOf(typeof(Input))) == 1;
    }

    // The game notices the pointer a frame after it arrives; by then it must still be on the button, and over the game.
    public static bool Click(Box button)
    {
        if (!SetCursorPos(button.CenterX, button.CenterY)) return false;
        Thread.Sleep(HoverMs);
        Point at;
        if (!GetCursorPos(out at) || !button.Holds(at.X, at.Y) || !IsGame(WindowFromPoint(at))) return false;
        int down = GetSystemMetrics(ButtonsSwapped) == 0 ? LeftDown : RightDown;
        if (!Send(down)) return false;
        Thread.Sleep(PressMs);
        return Send(down * 2);
    }
}

// The middle of the game's window, where its prompt opens. Boxes are in the screen's pixels.
class Frame
{
    // The button's measures follow the window's height, whatever its resolution.
    const double LeastHeight = 0.035, MostHeight = 0.15, OffCenter = 0.05;
    const double LeastAspect = 1.6, MostAspect = 7, LeastFill = 0.6;
    const int SamplesDown = 360;

    readonly Box window, area;
    readonly byte[] pixels;
    readonly int step, columns, rows;

    public Frame(Box game)
    {
        window = game;
        area = new Box(game.X + game.Width / 4, game.Y + game.Height / 5, game.Width / 2, game.Height * 3 / 5);
        pixels = Win32.Capture(area);
        step = Math.Max(1, game.Height / SamplesDown);
        columns = area.Width / step;
        rows = area.Height / step;
    }

    // A game in exclusive full screen may be captured as plain black.
    public bool IsBlank()
    {
        for (int at = 0; pixels != null && at < pixels.Length; at += 4)
            if ((pixels[at] | pixels[at + 1] | pixels[at + 2]) != 0) return false;
        return true;
    }

    bool IsGreen(int cell)
    {
        int at = (cell / columns * step * area.Width + cell % columns * step) * 4;
        int blue = pixels[at], green = pixels[at + 1], red = pixels[at + 2];
        return green >= 110 && green - red >= 40 && green - blue >= 40;
    }

    // The box around the green that touches this cell, and how much of the box is green.
    Box Spread(int first, bool[] seen, out double fill)
    {
        int left = columns, top = rows, right = 0, bottom = 0, cells = 0;
        Stack<int> open = new Stack<int>();
        open.Push(first);
        while (open.Count > 0)
        {
            int cell = open.Pop(), x = cell % columns, y = cell / columns;
            if (seen[cell] || !IsGreen(cell)) continue;
            seen[cell] = true;
            cells++;
            left = Math.Min(left, x); right = Math.Max(right, x + 1);
            top = Math.Min(top, y); bottom = Math.Max(bottom, y + 1);
            if (x > 0) open.Push(cell - 1);
            if (x + 1 < columns) open.Push(cell + 1);
            if (y > 0) open.Push(cell - columns);
            if (y + 1 < rows) open.Push(cell + columns);
        }
        fill = (double)cells / ((right - left) * (bottom - top));
        return new Box(area.X + left * step, area.Y + top * step, (right - left) * step, (bottom - top) * step);
    }

    // A wall is too large for it, the prompt's green frame too hollow, an invitation too small and off to the side.
    public Box? FindButton()
    {
        bool[] seen = new bool[columns * rows];
        for (int cell = 0; cell < seen.Length; cell++)
        {
            if (seen[cell] || !IsGreen(cell)) continue;
            double fill;
            Box box = Spread(cell, seen, out fill);
            double height = (double)box.Height / window.Height, aspect = (double)box.Width / box.Height;
            bool shaped = height >= LeastHeight && height <= MostHeight && aspect >= LeastAspect && aspect <= MostAspect;
            if (shaped && fill >= LeastFill && Math.Abs(box.CenterX - window.CenterX) <= OffCenter * window.Height) return box;
        }
        return null;
    }

    public byte[] Cut(Box box)
    {
        byte[] part = new byte[box.Width * box.Height * 4];
        for (int y = 0; y < box.Height; y++)
        {
            int from = ((box.Y - area.Y + y) * area.Width + box.X - area.X) * 4;
            Buffer.BlockCopy(pixels, from, part, y * box.Width * 4, box.Width * 4);
        }
        for (int alpha = 3; alpha < part.Length; alpha += 4) part[alpha] = 255;
        return part;
    }
}

// The text in a picture of this width and height.
public delegate string Reader(byte[] pixels, int width, int height);

public static class Accept
{
    const int SmallestWindow = 200;
    // Codes above it belong to input methods, and some stay down for good.
    const int LastKey = 0xE2;
    // No prompt lasts longer: one that was out of sight for this long is another.
    const int PromptSeconds = 25;

    static Box? readBefore;
    static DateTime sentUntil;

    static bool AnythingHeld()
    {
        for (int code = 1; code <= LastKey; code++)
            if (Win32.GetAsyncKeyState(code) < 0) return true;
        return false;
    }

    static string Sent(string state)
    {
        sentUntil = DateTime.UtcNow.AddSeconds(PromptSeconds);
        return state;
    }

    static string Scan(Reader read, Box? before)
    {
        Box? game = Win32.GameInFront();
        if (game == null || Math.Min(game.Value.Width, game.Value.Height) < SmallestWindow) return "background";
        Frame frame = new Frame(game.Value);
        if (frame.IsBlank()) return "capture-unavailable";
        Box? found = frame.FindButton();
        if (found == null)
        {
            sentUntil = DateTime.MinValue;
            return "waiting";
        }
        if (DateTime.UtcNow < sentUntil) return Sent("sent");

        Box button = found.Value;
        string text = read(frame.Cut(button), button.Width, button.Height) ?? "";
        string letters = Regex.Replace(text.ToUpperInvariant(), "[^A-Z]", "");
        if (letters != "ACEITAR" && letters != "ACCEPT") return "waiting";
        readBefore = button;
        if (before == null || !before.Value.Holds(button.CenterX, button.CenterY)) return "detected";
        if (AnythingHeld() || !game.Equals(Win32.GameInFront()) || !Win32.Click(button)) return "input-blocked";
        return Sent("clicked");
    }

    public static void Say(string state)
    {
        Console.Out.WriteLine("{\"state\":\"" + state + "\"}");
    }

    public static void Serve(Reader read)
    {
        Win32.UseRealPixels();
        Say("ready");
        string command;
        while ((command = Console.In.ReadLine()) != null)
        {
            Box? before = readBefore;
            readBefore = null;
            Say(command.Trim() == "scan" ? Scan(read, before) : "paused");
        }
    }
}
'@

try {
    Add-Type -AssemblyName System.Runtime.WindowsRuntime
    $null = [Windows.Media.Ocr.OcrEngine, Windows.Foundation, ContentType = WindowsRuntime]
    $null = [Windows.Media.Ocr.OcrResult, Windows.Foundation, ContentType = WindowsRuntime]
    $null = [Windows.Graphics.Imaging.SoftwareBitmap, Windows.Foundation, ContentType = WindowsRuntime]
    # Both words are plain Latin letters: the user's own language serves, unless it is written in another script.
    $language = [Windows.Media.Ocr.OcrEngine]::AvailableRecognizerLanguages |
        Where-Object { $_.LanguageTag -match '^(pt|en)' } | Select-Object -First 1
    if ($language) {
        $engine = [Windows.Media.Ocr.OcrEngine]::TryCreateFromLanguage($language)
    } else {
        $engine = [Windows.Media.Ocr.OcrEngine]::TryCreateFromUserProfileLanguages()
    }
    # PowerShell can't await: the operation is turned into a task, which can be waited for.
    $generic = [System.WindowsRuntimeSystemExtensions].GetMethods() | Where-Object {
        $_.Name -eq 'AsTask' -and $_.GetParameters().Count -eq 1 -and $_.GetParameters()[0].ParameterType.Name -eq 'IAsyncOperation`1'
    } | Select-Object -First 1
    $asTask = $generic.MakeGenericMethod([Windows.Media.Ocr.OcrResult])
} catch {
    $engine = $null
}

if (-not $engine) {
    [Accept]::Say('ocr-unavailable')
    # Ending at once could reach Murel before the line does, and count as a crash.
    $null = [Console]::In.ReadToEnd()
    exit
}

$read = {
    param([byte[]] $pixels, [int] $width, [int] $height)
    $buffer = [System.Runtime.InteropServices.WindowsRuntime.WindowsRuntimeBufferExtensions]::AsBuffer($pixels)
    $bitmap = [Windows.Graphics.Imaging.SoftwareBitmap]::CreateCopyFromBuffer($buffer, 'Bgra8', $width, $height)
    try {
        $task = $asTask.Invoke($null, @($engine.RecognizeAsync($bitmap)))
        return $task.Result.Text
    } finally {
        $bitmap.Dispose()
    }
}

[Accept]::Serve($read)
