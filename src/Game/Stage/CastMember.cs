using Engine.Animation;
using Engine.Core;

namespace Game.Stage;

/// <summary>Somebody who only stands in a scene: a model that plays one clip over and over.</summary>
public sealed class CastMember : Component
{
    public GameObject Model;
    public Clip Clip;


    protected override void OnCreate()
    {
        var body = Instantiate(Model, Transform);
        var player = body.GetOrAdd<ClipPlayer>();
        player.AddClip(Clip);
        player.Play(Clip.Name);
    }
}
