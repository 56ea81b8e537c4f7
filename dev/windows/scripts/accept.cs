/*
 * Gives the script's `Accept` class a pretend Windows, made from the files that `Maquina` reads.
 * `Main` hands `Recognize` to `Accept.Serve`; window, key, picture and click calls land in
 * `Win32`. `tela` is read again at each capture and recognition, so a test can change the screen
 * between commands.
 */
using System;
using System.IO;
using System.Linq;

// Draws the boxes of the file `tela` over a speckled scene, with pale strokes where one has a text.
static class Win32
{
    static string[][] Boxes()
    {
        // The added blank guarantees a sixth field, empty for a box without text; the limit of 6
        // keeps `ACEITAR CONVITE` in one piece.
        return Maquina.Read("tela").Split('\n').Where(line => line != "").Select(line => (line + " ").Split(new[] { ' ' }, 6)).ToArray();
    }

    static Box Place(string[] box)
    {
        return new Box(int.Parse(box[0]), int.Parse(box[1]), int.Parse(box[2]), int.Parse(box[3]));
    }

    static bool OnStroke(Box box, int x, int y)
    {
        return Math.Abs(x - box.CenterX) < box.Width / 3 && Math.Abs(y - box.CenterY) < box.Height / 5 && x / 4 % 2 == 0;
    }

    public static void UseRealPixels() { }

    public static short GetAsyncKeyState(int code) { return Maquina.KeyState(code); }

    public static Box? GameInFront()
    {
        // Must come first: `Title` and `Edges` answer from what this call read.
        Maquina.WindowInFront();
        if (Maquina.Title() != "Counter-Strike 2") return null;
        int[] at = Maquina.Edges();
        return new Box(at[0], at[1], at[2] - at[0], at[3] - at[1]);
    }

    public static byte[] Capture(Box area)
    {
        int[] colors = new int[area.Width * area.Height];
        Random speckle = new Random(1);
        // Each channel falls between 0x30 and 0x6f, and the fixed seed repeats the same speckle.
        // Later boxes paint over earlier ones.
        for (int i = 0; i < colors.Length; i++) colors[i] = 0x303030 + (speckle.Next() & 0x3f3f3f);
        foreach (string[] line in Boxes())
        {
            Box box = Place(line);
            int color = Convert.ToInt32(line[4], 16);
            for (int i = 0; i < colors.Length; i++)
            {
                int x = area.X + i % area.Width, y = area.Y + i / area.Width;
                if (box.Holds(x, y)) colors[i] = line[5] != "" && OnStroke(box, x, y) ? 0xf0f0f0 : color;
            }
        }
        byte[] pixels = new byte[colors.Length * 4];
        Buffer.BlockCopy(colors, 0, pixels, 0, pixels.Length);
        return pixels;
    }

    // Reads a box only from a picture that is cut to it.
    public static string Recognize(byte[] pixels, int width, int height)
    {
        string[] cut = Boxes().LastOrDefault(box => Math.Abs(Place(box).Width - width) + Math.Abs(Place(box).Height - height) < 12);
        // Byte 1 of a pixel is its green, b7 for 36b752. A tenth in from the left lies clear of
        // the strokes, which start after a sixth.
        return cut != null && pixels[(height / 2 * width + width / 10) * 4 + 1] == Convert.ToInt32(cut[4].Substring(2, 2), 16) ? cut[5] : "";
    }

    public static bool Click(Box button)
    {
        File.AppendAllText(Maquina.PathOf("cliques"), button.CenterX + " " + button.CenterY + "\n");
        return true;
    }
}

static class Script
{
    static void Main() { Accept.Serve(Win32.Recognize); }
}
