/*
 * Asks for the keys that open a shut tower, and sends the request to open it. InfiniteTowerPopupUI
 * opens it on top of itself with the floor that is next. On hiding, the tower's record decides
 * whether the screen beneath stays or closes too.
 */
using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>The door of a tower that is shut. Whoever doesn't open it leaves that tower's screen, too.</summary>
public sealed class InfiniteTowerKeyPopupUI : UIPopup
{
    const uint Keys = 143200001;

    [Content] ExtendedButton m_btnEnter;
    [Content] Text m_txtKeyValue;

    InfiniteTowerInfo m_cInfiniteInfo = null!;

    /// <summary>
    /// The keys are counted in Silrum's record, whichever tower's door is being opened.
    /// </summary>
    static int KeyCount => InfiniteTowerPopupUI.RecordOf(InfiniteTowerMainType.INFINITE_TOWER_SILRUM).iKeyCount;

    public static string KeyText(int needed) => TemplateExtension.GetTextFormat(Keys, KeyCount, needed);

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyInfiniteKeyOpenPopupUI;

    public static void Open(InfiniteTowerInfo floor) =>
        Bus?.ShowHighPopupUI(PopupUIType.LobbyInfiniteKeyOpenPopupUI, floor);

    protected override void OnShowPopup(object? obj)
    {
        m_cInfiniteInfo = (InfiniteTowerInfo)obj!;
        m_txtKeyValue.Value = KeyText(m_cInfiniteInfo.m_iOpenItemCount);
        m_btnEnter.interactable = KeyCount >= m_cInfiniteInfo.m_iOpenItemCount;
    }

    protected override void OnHidePopup()
    {
        // The record is looked up again at this moment, so a door opened in the meantime leaves
        // the tower's screen in place.
        if (!InfiniteTowerPopupUI.RecordOf(m_cInfiniteInfo.m_eInfiniteTowerMainType).bTowerOpen)
            Screens.HidePopupUI(PopupUIType.LobbyInfiniteTowerPopupUI);
    }

    public void OnClickOpenTower() => Web?.ReqOpenInfiniteTower(m_cInfiniteInfo.m_eInfiniteTowerMainType);
}
