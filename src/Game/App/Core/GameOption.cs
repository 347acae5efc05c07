using Engine.Core;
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

    public void ApplayGraphicsOption(GraphicOptionValue eValue) => VezRendererManager.Instance.RefreshEnvironment(eValue);
}
