// The Windows of ../maquina.mjs, for the class that takes the place of a script's `Win32`.
using System;
using System.IO;

static class Maquina
{
    public static string PathOf(string name)
    {
        return Path.Combine(Environment.GetEnvironmentVariable("MUREL_DADOS"), name);
    }

    public static string Read(string name)
    {
        string file = PathOf(name);
        return File.Exists(file) ? File.ReadAllText(file) : "";
    }

    public static short KeyState(int code)
    {
        return Array.IndexOf(Read("teclado").Split(' '), code.ToString()) < 0 ? (short)0 : short.MinValue;
    }

    static string[] front;

    // A handle keeps naming its window when another comes to the front, so title and edges are read together.
    public static IntPtr WindowInFront()
    {
        front = (Read("frente") + "\n0 0 0 0").Split('\n');
        return new IntPtr(1);
    }

    public static string Title()
    {
        return front[0];
    }

    public static int[] Edges()
    {
        return Array.ConvertAll(front[1].Split(' '), int.Parse);
    }
}
