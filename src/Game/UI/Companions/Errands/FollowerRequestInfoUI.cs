using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Companions;

/// <summary>One errand: who goes, what they may bring, and what can be done about it now.</summary>
public sealed class FollowerRequestInfoUI : ModulePopup
{
    const uint TakesFour = 214001005, SendThem = 214001006, CallBack = 214001008, BackAtOnce = 214001009;
    const uint FastCoach = 214001010, CantLeave = 214001017;

    [Content] Text m_txtRequestName, m_txtRequestTime;
    [Content] Image m_cRequestImg;
    [Content] List<Portrait> m_listFollowerModule = [];
    /// <summary>One for each grade, from the lowest.</summary>
    [Content] List<FollowerRequestRewardModule> m_listRewardModule = [];
    [Content] ExtendedButton m_btnChoose, m_btnStart, m_btnCancel, m_btnComplateCash, m_btnComplateFree;

    List<long> m_listSelectFollower = [];
    RequestForFollower place = null!;
    FollowerRequestInfo row = null!;
    int m_iEndCash;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyFollowerRequestInfo;

    public static void Open(RequestForFollower? errand) =>
        Screens.ShowSubPopupUI<FollowerRequestInfoUI>(PopupUIType.LobbyFollowerRequestInfo, errand);

    public override string GetPopupName() => TemplateExtension.GetText(Texts.Errands);

    protected override void OnShow(object? argument)
    {
        if (argument is not RequestForFollower record
            || Tables.FollowerRequest.FindContext(record.RequestId) is not { } errand)
        {
            OnHide();
            return;
        }
        place = record;
        row = errand;
        m_iEndCash = -1;
        m_txtRequestName.SetText(row.m_uNameStringTIDRef);
        m_txtRequestTime.Value = CommonUtil.GetTime(row.m_iRequestTime);
        CommonUtil.SetIcon(row.m_szImage, m_cRequestImg);
        m_btnChoose.SetActive(!place.Requesting);
        m_btnStart.SetActive(!place.Requesting);
        ShowParty(place.FollowerIdxList);
        OnFrame();
    }

    public override void OnRefresh() => OnShow(MyHero.GetFollowerRequest(place.FollowerRequestIdx));

    public override void OnDispose()
    {
        base.OnDispose();
        Screens.HidePopupUI(PopupUIType.LobbyFollowerRequestSelectFollowerScroll);
        Bus?.OnRequestFollowerRefreshUpdate();
    }

    void ShowParty(IEnumerable<long> party)
    {
        m_listSelectFollower = [.. party];
        var followers = m_listSelectFollower.Select(MyHero.GetFollower).OfType<FollowerData>().ToList();
        foreach (var (i, view) in m_listFollowerModule.Index())
        {
            view.Show(i < followers.Count);
            if (i < followers.Count)
                view.SetInfo(followers[i]);
        }
        var grades = followers.ConvertAll(follower => (int)follower.Grade);
        var size = place.Requesting ? Math.Max(1, grades.Count) : Errands.Party;
        foreach (var (i, view) in m_listRewardModule.Index())
            view.SetInfo(Errands.GetReward(row, i + 1), (GradeType)(i + 1), Errands.GetPercent(grades, i + 1, size));
        m_btnStart.SetGrayedOut(grades.Count < Errands.Party); // it still says what is missing
    }

    protected override void OnFrame()
    {
        var price = Errands.GetFinishPrice(row, place.RequestRemainTime);
        if (price == m_iEndCash)
            return;
        m_iEndCash = price;
        m_btnComplateCash.SetPrice(MoneyType.CASH, price);
        m_btnComplateCash.SetActive(price > 0);
        m_btnCancel.SetActive(price > 0);
        m_btnComplateFree.SetActive(place.Requesting && price == 0);
    }

    /// <summary>Opens the choice of followers. The button for it and the places of the party do so.</summary>
    public void OnClickChoose()
    {
        if (!place.Requesting)
            FollowerRequestSelectFollowerScroll.Open(ShowParty);
    }

    public void OnClickStart()
    {
        var idx = place.FollowerRequestIdx;
        var party = m_listSelectFollower;
        if (!Refuse.Briefly(party.Count < Errands.Party, TakesFour))
            MessagePopupExtension.ConfirmDlg(SendThem, Send, null);

        void Send()
        {
            if (Refuse.Briefly(party.Contains(MyHero.EquipFollowerIdx), CantLeave))
                ShowParty([]);
            else
                Web?.ReqStartRequestForFollower(idx, party);
        }
    }

    public void OnClickCancel()
    {
        var idx = place.FollowerRequestIdx;
        MessagePopupExtension.ConfirmDlg(CallBack, () => Web?.ReqCancelRequestForFollower(idx), null);
    }

    public void OnClickComplateCash()
    {
        var idx = place.FollowerRequestIdx;
        Deal.AskToPay(BackAtOnce, FastCoach, MoneyType.CASH, m_iEndCash,
            () => Web?.ReqClearRequestForFollower(idx, m_iEndCash > 0));
    }

    public void OnClickComplateFree() => Web?.ReqClearRequestForFollower(place.FollowerRequestIdx, false);
}

/// <summary>What followers of one grade may bring, and how likely that is.</summary>
public sealed class FollowerRequestRewardModule : Component
{
    [Content] StorageItemToolTipUI m_material;
    [Content] Text m_txtPercent, m_txtGrade;
    [Content] GameObject m_goDisable;

    public void SetInfo((uint Material, int Count) reward, GradeType grade, int percent)
    {
        GameObject.SetActive(reward.Material != 0);
        m_material.SetInfo(reward.Material, reward.Count.ToString());
        CommonUtil.SetGrade(grade, targetTxt: m_txtGrade);
        m_txtPercent.Value = $"{percent}%";
        m_goDisable.SetActive(percent == 0);
    }
}
