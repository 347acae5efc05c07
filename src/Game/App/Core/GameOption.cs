using Engine.Core;
using Engine.Graphics;
using Game.Model;
using Game.Render;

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
        GraphicOptionSetting.UpdateQualitySettings(eValue);
        World.Current.Service<Drawing>().Quality.Lines = eValue == GraphicOptionValue.Ultra ? 720 : 576;
        VezRendererManager.Instance.RefreshEnvironment(eValue);
    }
}
