using Engine.Core;
using Engine.Device;
using Engine.Graphics;
using Raylib_cs;

namespace Tools.View;

/// <summary>Writes into a corner what the picture costs.</summary>
sealed class Corner : WorldService
{
    const int FramesBetween = 10; // so that it can be read
    string text = "";

    public Window? Window { get; set; }

    public override Phase Phase => Phase.Draw;
    public override int Order => 100;

    protected override void Step()
    {
        if (Window == null)
            return;
        if (Time.Frame % FramesBetween == 0)
            text = $"{World.Current.Service<Drawing>().DrawCalls} draw calls   {Window.Work:0.0} ms";
        Raylib.DrawText(text, 12, 12, 20, Raylib_cs.Color.White);
    }
}
