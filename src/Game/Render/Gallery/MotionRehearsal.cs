using System.Numerics;
using Engine.Animation;

namespace Game.Render.Gallery;

/// <summary>
/// Lets the body below its actor play its motion with the effects that the tables give it, and those that it always
/// has.
/// </summary>
public sealed class MotionRehearsal : Rehearsal
{
    /// <summary>What the tables call the body.</summary>
    public string Sheet = "";

    readonly EffectInfo info = new();
    ClipPlayer player = null!;
    string motion = "";

    protected override void OnStart()
    {
        player = GetBelow<ClipPlayer>()!;
        motion = player.Current!.Name;
        info.SetMotionEffectContext(Sheet, GameObject);
        info.PlayEternalEffect("LOOP", GameObject, Vector3.One);
        base.OnStart();
    }

    protected override void Play()
    {
        info.StopMotionEffect(motion, GameObject);
        player.Play(motion);
        info.PlayMotionEffect(motion);
    }

    protected override void OnFrame() => info.CheckMotionEffect(player.Current!, GameObject, Vector3.One);
}
