/*
 * Gives Win32 calls answers taken from Maquina, then starts Tab.Watch with the number in the
 * second argument.
 */
using System;
using System.Text;

static class Win32
{
    public static short GetAsyncKeyState(int code) { return Maquina.KeyState(code); }

    public static IntPtr GetForegroundWindow() { return Maquina.WindowInFront(); }

    public static int GetWindowText(IntPtr window, StringBuilder text, int size)
    {
        string title = Maquina.Title();
        // Takes at most size - 1 characters, as Windows keeps one place for the closing null: a
        // size of 10 yields up to 9.
        return text.Append(title, 0, Math.Min(title.Length, size - 1)).Length;
    }

    public static bool GetWindowRect(IntPtr window, out Rect edges)
    {
        int[] at = Maquina.Edges();
        edges = new Rect { Left = at[0], Top = at[1], Right = at[2], Bottom = at[3] };
        return true;
    }

    public static void UseRealPixels() { }
}

static class Script
{
    static void Main(string[] args) { Tab.Watch(int.Parse(args[1])); }
}
