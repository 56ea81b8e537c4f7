// What the panels' watchers, tab.ps1 and foco.ps1, have in common. Each appends this to its own C#, so it can have no
// `using`. Plain ASCII, and C# 5: that is what Windows PowerShell reads and compiles.

struct Rect
{
    public int Left, Top, Right, Bottom;
}

static class Watcher
{
    const int PauseMs = 15;

    // The panel's key is held; the game is in front; left, top, right and bottom of its window.
    public static string Line(bool held, bool inFront, Rect edges)
    {
        return string.Format(System.Globalization.CultureInfo.InvariantCulture, "{0} {1} {2} {3} {4} {5}",
            held ? 1 : 0, inFront ? 1 : 0, edges.Left, edges.Top, edges.Right, edges.Bottom);
    }

    // Writes a line at the start and one for each change, for as long as that process lives.
    public static void Follow(int parentId, System.Func<string> look)
    {
        var parent = System.Diagnostics.Process.GetProcessById(parentId);
        // A game may keep every core busy.
        System.Threading.Thread.CurrentThread.Priority = System.Threading.ThreadPriority.AboveNormal;
        string told = null;
        do
        {
            string now = look();
            if (now != told) System.Console.Out.WriteLine(now);
            told = now;
        } while (!parent.WaitForExit(PauseMs));
    }
}
