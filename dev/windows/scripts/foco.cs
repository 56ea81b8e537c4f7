/*
 * Gives Win32 calls answers taken from Maquina, then starts Foco.Watch with the number in the
 * second argument.
 */
using System;
using System.Collections.Generic;

static class Win32
{
    static readonly List<string> programs = new List<string>();

    public static short GetAsyncKeyState(int code) { return Maquina.KeyState(code); }

    public static IntPtr GetForegroundWindow() { return Maquina.WindowInFront(); }

    public static bool GetWindowRect(IntPtr window, out Rect edges)
    {
        int[] at = Maquina.Edges();
        edges = new Rect { Left = at[0], Top = at[1], Right = at[2], Bottom = at[3] };
        return true;
    }

    public static void UseRealPixels() { }

    public static int KeyAt(uint scanCode, IntPtr window)
    {
        string key = Maquina.Read("leiaute");
        // Scan code 0x29 alone has a key: 192 when the setting is empty, or else the number set,
        // so "220" gives 220.
        return scanCode != 0x29 ? 0 : key == "" ? 192 : int.Parse(key);
    }

    // A program is called as its window is.
    public static int ProcessOf(IntPtr window)
    {
        string title = Maquina.Title();
        // A title is added once and stays, so it keeps its number; the first gets 1, and NameOf
        // takes that 1 off again.
        if (!programs.Contains(title)) programs.Add(title);
        return programs.IndexOf(title) + 1;
    }

    public static string NameOf(int process) { return programs[process - 1]; }
}

static class Script
{
    static void Main(string[] args) { Foco.Watch(int.Parse(args[1])); }
}
