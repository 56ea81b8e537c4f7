# Watches Murel's voice shortcuts while any program has the focus. It only asks Windows whether the keys of those
# shortcuts are down, so every key still reaches the game, and it looks at no other key.
#
#   powershell.exe -File teclas.ps1 -Pai <id of the process to end with>
#
# Input, a line per change, each replacing the combinations before it:
#   ptt:17,84;ensurdecer:18,68    actions, each with the virtual-key codes that must be held together
# Output, a line per change of a combination:
#   d ptt                         it became held
#   u ptt                         it was released, or is no longer watched
#
# It ends with its input, with that process, and on any failure: Murel then goes on with the keys of its own window.
# Plain ASCII, and C# 5: that is what Windows PowerShell reads and compiles.

param([int] $Pai)

begin {
  $ErrorActionPreference = 'Stop'
  try {
    Add-Type -TypeDefinition @'
using System;
using System.Diagnostics;
using System.Globalization;
using System.IO;
using System.Runtime.InteropServices;
using System.Threading;

static class Win32
{
    [DllImport("user32.dll")]
    public static extern short GetAsyncKeyState(int code);
}

public static class Teclas
{
    const int PauseMs = 10;
    static readonly string[] Actions = { "ptt", "mutar", "ensurdecer" };

    // The codes of each action, or null. Replaced whole by one thread, read by the other.
    static volatile int[][] combos = new int[Actions.Length][];

    public static void Replace(string line)
    {
        int[][] next = new int[Actions.Length][];
        foreach (string part in line.Split(';'))
        {
            string[] pair = part.Trim().Split(':');
            int action = Array.IndexOf(Actions, pair[0]);
            if (action >= 0 && pair.Length == 2) next[action] = Array.ConvertAll(pair[1].Split(','), Code);
        }
        combos = next;
    }

    // Code 0 is no key, and so never down.
    static int Code(string text)
    {
        int code;
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out code);
        return code;
    }

    static bool IsDown(int code)
    {
        return Win32.GetAsyncKeyState(code) < 0;
    }

    public static void Start(int parentId)
    {
        Process parent = Process.GetProcessById(parentId);
        TextWriter output = Console.Out; // writes each line at once
        Thread thread = new Thread(delegate()
        {
            bool[] held = new bool[Actions.Length];
            do
            {
                int[][] now = combos;
                for (int i = 0; i < Actions.Length; i++)
                {
                    bool down = now[i] != null && Array.TrueForAll(now[i], IsDown);
                    if (down == held[i]) continue;
                    held[i] = down;
                    output.WriteLine((down ? "d " : "u ") + Actions[i]);
                }
            } while (!parent.WaitForExit(PauseMs));
            Environment.Exit(0);
        });
        thread.IsBackground = true;
        thread.Priority = ThreadPriority.AboveNormal; // a game may keep every core busy
        thread.Start();
    }
}
'@
    [Teclas]::Start($Pai)
  }
  catch {
    # Works where policy forbids everything above, and doesn't wait for the end of the input as `exit` may.
    Stop-Process -Id $PID
  }
}

# Redirected input reaches a script as its pipeline or is left for it to read, depending on how PowerShell was started.
process {
  if ($null -ne $_) { [Teclas]::Replace($_) }
}

end {
  while ($null -ne ($line = [Console]::In.ReadLine())) { [Teclas]::Replace($line) }
}
