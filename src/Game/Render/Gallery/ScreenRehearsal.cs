using Engine.Core;
using Game.UI.Framework;

namespace Game.Render.Gallery;

/// <summary>Plays the effect on its own object as its screen would: a result, a press, a flight.</summary>
public sealed class ScreenRehearsal : Rehearsal
{
    /// <summary>The result is a rare one.</summary>
    public bool IsGreat;

    /// <summary>Shown when a result's effect says so.</summary>
    public GameObject? Result;

    protected override void Play()
    {
        StagedEffect.SetActiveEffect(Result, false);
        if (TryGet<LobbyCombineEffect>(out var combine))
        {
            StandIn(PopupUIType.LobbyCombineResultPopupUI);
            combine.ShowEffect(IsGreat, ShowResult);
        }
        if (TryGet<LobbyCustomizeResultEffect>(out var customize))
        {
            StandIn(PopupUIType.LobbyCostumeCustomizeResult);
            customize.ShowEffect(new(), ShowResult);
        }
        if (TryGet<LobbyPromotionEffect>(out var promotion))
            StartRoutine(promotion.StartPromotionAction(new(), ShowResult));
        if (TryGet<ButtonEventEffect>(out var button))
            button.Play();
        if (TryGet<DropItemChaseEffectUI>(out var flight))
        {
            flight.Enabled = false;
            flight.Enabled = true;
        }
    }

    void ShowResult() => StagedEffect.SetActiveEffect(Result, true);

    /// <summary>Results show nothing without their popup.</summary>
    void StandIn(PopupUIType type)
    {
        var popup = GameObject.GetOrAdd<StandInPopup>();
        popup.Type = type;
        Screens.AddPopupUI(popup);
    }

    sealed class StandInPopup : UIPopup
    {
        internal PopupUIType Type;

        public override PopupUIType GetPopupUIType() => Type;
    }
}
