/*
 * Starts Teclas with the second argument, then passes it each line of standard input until that
 * ends.
 */
using System;

static class Win32
{
    public static short GetAsyncKeyState(int code) { return Maquina.KeyState(code); }
}

static class Script
{
    static void Main(string[] args)
    {
        Teclas.Start(int.Parse(args[1]));
        for (string line; (line = Console.In.ReadLine()) != null;) Teclas.Replace(line);
    }
}
