using Engine.Animation;
using Engine.Core;

namespace Game.Stage;

/// <summary>Somebody who only acts in a scene: a model that plays one clip, and others at their cues.</summary>
public sealed class CastMember : Component
{
    [Record]
    public sealed class Cue
    {
        /// <summary>Since it appeared.</summary>
        public float Second;

        public Clip Clip;
    }

    const float Fade = 0.08f;

    public GameObject Model;
    public Clip Clip;

    /// <summary>The further clips, in the order of their seconds.</summary>
    public List<Cue> Cues = [];

    ClipPlayer player = null!;
    float time;
    int next;

    protected override void OnCreate()
    {
        var model = Instantiate(Model, Transform);
        player = model.GetBelow<ClipPlayer>() is { } own ? own : model.Add<ClipPlayer>(); // two would both move it
        player.AddClip(Clip);
        foreach (var cue in Cues)
            player.AddClip(cue.Clip);
        player.Play(Clip.Name);
    }

    protected override void OnFrame()
    {
        time += Time.Delta;
        while (next < Cues.Count && time >= Cues[next].Second)
            player.CrossFade(Cues[next++].Clip.Name, Fade);
    }
}
