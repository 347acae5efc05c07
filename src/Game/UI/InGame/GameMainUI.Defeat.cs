using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Account;
using Game.UI.Framework;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.InGame;

// The hero has fallen: rising again, or the end of the stage.
partial class GameMainUI
{
    const uint RiseTitle = 200020081, RiseOffer = 200020082, TooLittleCash = 200020083, Consolation = 200020104;
    const float RefusalSeconds = 1.5f;

    static bool CanPay => VezDataManager.User.cash_point >= DefeatRules.RebirthPrice;

    public override void OnRebirthPlayer()
    {
        VezGameServicesManager.Instance.SetAdjustEvent(AdjustEventType.DEFEAT);
        if (VezSceneManager.CurrentScene is BattleScene { IsOver: true } || IsTimeOver)
            return;
        Screens.HideAllPopupUI();
        if (Actors.GetRebirthCount() < DefeatRules.RebirthsIn(Now.GamePlayType))
            OfferToRise();
        else if (VezSceneManager.Instance.IsCurrentSceneType(SceneType.WorldBossScene))
            LookOn();
        else
            Bus?.GameClear(false);
    }

    void OfferToRise() => MessagePopupExtension.BuyDlg(
        RiseTitle, RiseOffer, MoneyType.CASH, DefeatRules.RebirthPrice, RiseTitle, !CanPay, RequestRebirth, CancleRebirth);

    /// <summary>The others of the party fight on.</summary>
    void LookOn()
    {
        m_cUIObject.GetContinueUI.SetActive(true);
        m_continuePanel.SetInfo();
        DimButtons();
        Bus?.OnDisableWorldBossParty(MyHero.hero_idx, true);
    }

    /// <summary>In a team match, his mate fights on.</summary>
    public override void OnActiveDeadPanel(bool isActive)
    {
        if (isActive)
            DimButtons();
    }

    /// <summary>The buttons can do nothing any more, and show it.</summary>
    void DimButtons()
    {
        foreach (var panel in (ReadOnlySpan<GameObject>)
        [
            m_cUIObject.GetPanelAttack, m_cUIObject.GetPanelAttackMob,
            m_cUIObject.GetTagPanelUI, m_cUIObject.GetTagMobPanelUI, m_cUIObject.GetAutoPanelUI,
        ])
        {
            var group = panel.GetOrAdd<CanvasGroup>();
            group.Alpha = 0.35f;
            group.Interactable = false;
        }
    }

    public void RequestRebirth()
    {
        if (CanPay)
        {
            Web?.ReqRebirth();
            return;
        }
        var refusal = TemplateExtension.GetTextFormat(TooLittleCash, VezDataManager.User.cash_point);
        MessagePopupExtension.SystemDlg(refusal, CancleRebirth, RefusalSeconds);
    }

    public void CancleRebirth()
    {
        // The last foe may have fallen while the player was told that he can't pay.
        if (VezSceneManager.CurrentScene is not BattleScene { IsOver: true })
            Bus?.GameClear(false);
        VezGameServicesManager.Instance.SetAdjustEvent(AdjustEventType.REVIVE_CANCEL);
    }

    public override void OnResRebirth()
    {
        Actors.SetRebirthPlayer();
        VezGameServicesManager.Instance.SetAdjustEvent(AdjustEventType.REVIVE_CONFIRM);
    }

    /// <summary>Whoever may not rise has lost.</summary>
    public override void OnRequestFailed(MsgID id, ErrorCode code)
    {
        if (id == MsgID.MsgRebirth)
            Bus?.GameClear(false);
    }

    public override void OnResFirstFailReward() => MessagePopupExtension.ConfirmDlg(Consolation, ShowRewardPopup);

    public void ShowRewardPopup() => MessagePopupExtension.OpenGetDlg(MoneyType.CASH, DefeatRules.FirstFailCash);
}
