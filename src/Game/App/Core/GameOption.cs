using Engine.Core;
using Engine.Graphics;
using Game.Model;

namespace Game.App;

/// <summary>Applies what the player has chosen in the options.</summary>
public sealed class GameOption : Component
{
    protected override void OnStart()
    {
        Time.TargetFrameRate = 30;
        ApplayGraphicsOption(VezDataManager.Option.GameGraphic);
    }

    /// <summary>The UI is always as sharp as the screen; the world's picture is not.</summary>
    public void ApplayGraphicsOption(GraphicOptionValue eValue)
    {
        var quality = World.Current.Service<Drawing>().Quality;
        quality.Select((int)eValue);
        quality.Lines = eValue == GraphicOptionValue.Ultra ? 720 : 576;
        VezRendererManager.Instance.RefreshEnvironment(eValue);
    }
}
