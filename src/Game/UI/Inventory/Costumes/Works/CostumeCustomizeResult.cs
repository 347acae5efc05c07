using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Render;
using Game.UI.Framework;

namespace Game.UI.Inventory;

/// <summary>A costume is seen as it was, and then in its new look. It is opened with a <see cref="CostumeResultData"/>.</summary>
public sealed class CostumeCustomizeResult : UIPopup
{
    [Content] GameObject m_panelResult;
    [Content] LobbyCustomizeResultEffect m_effect;
    [Content] CostumeSlotItem m_resultCostume;
    [Content] Text m_txtName;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyCostumeCustomizeResult;

    public static void Open(CostumeResultData result) =>
        Bus?.ShowHighPopupUI(PopupUIType.LobbyCostumeCustomizeResult, result);

    protected override void OnShowPopup(object? obj)
    {
        if (obj is not CostumeResultData { costume1: { } before }
            || MyHero.GetCostume(before.CostumeIdx) is not { } after)
        {
            OnClickHidePopupUI();
            return;
        }
        GameObject.SetActive(true);
        m_resultCostume.SetCostume(after);
        m_txtName.SetText(after.nameStringID);
        m_panelResult.SetActive(false);
        VezSoundManager.Instance.PlayUISound("button_enhance 2");
        m_effect.ShowEffect(before, () => m_panelResult.SetActive(true));
    }

    protected override void OnHidePopup() => m_effect.HideEffect();
}
