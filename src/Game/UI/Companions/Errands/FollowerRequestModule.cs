using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Companions;

/// <summary>A place on the board: shut, waiting for followers, running, or done.</summary>
public sealed class FollowerRequestModule : Component
{
    const uint Takes = 214000004, BackIn = 214000016, Done = 200010020, Away = 214002001, FromLevel = 214000006,
        OpensAtLevel = 214001001, OneMore = 214001002, TakeOneMore = 214001003;

    [Content] GameObject m_goOpen, m_goExtend, m_goSelect;
    [Content] Image m_cIcon;
    [Content] Text m_txtRequestName, m_txtRequestTime, m_txtProgress, m_txtOpenLevel;
    [Content] ExtendedButton m_btnOpen;

    RequestForFollower? place;
    long shownSecond;

    FollowerRequestListInfo Terms => Tables.FollowerRequestList.FindContext((uint)place!.SlotId, true)!;

    long SecondsLeft => (long)Math.Max(0, Math.Ceiling(place!.RequestRemainTime));

    bool IsTooEarly => MyHero.level < Terms.m_iExtendLevel;

    /// <param name="record">None hides it.</param>
    /// <param name="isNext">Of all that are shut, this one opens first.</param>
    public void SetInfo(RequestForFollower? record, bool isNext, bool isChosen)
    {
        place = record;
        shownSecond = -1;
        GameObject.SetActive(place != null);
        if (place == null)
            return;
        m_goSelect.SetActive(isChosen);
        m_goOpen.SetActive(place.Opened);
        m_goExtend.SetActive(!place.Opened);
        if (!place.Opened)
        {
            m_txtOpenLevel.SetTextFormat(IsTooEarly ? FromLevel : OneMore, Terms.m_iExtendLevel);
            m_btnOpen.SetActive(isNext && !IsTooEarly);
            m_btnOpen.SetPrice(MoneyType.CASH, Terms.m_iExtendCash);
        }
        else if (Tables.FollowerRequest.FindContext(place.RequestId) is { } row)
        {
            CommonUtil.SetIcon(row.m_szIcon, m_cIcon);
            m_txtRequestName.SetText(row.m_uNameStringTIDRef);
            ShowTime(Takes, row.m_iRequestTime, Texts.ToDo);
            UpdateRequestTime();
        }
    }

    protected override void OnFrame() => UpdateRequestTime();

    void UpdateRequestTime()
    {
        if (place is not { Requesting: true } || SecondsLeft == shownSecond)
            return;
        shownSecond = SecondsLeft;
        ShowTime(BackIn, shownSecond, shownSecond > 0 ? Away : Done);
        if (shownSecond == 0)
            m_txtRequestTime.Value = "";
    }

    void ShowTime(uint label, double seconds, uint progress)
    {
        m_txtRequestTime.Value = $"{TemplateExtension.GetText(label)} {CommonUtil.GetTime(seconds)}";
        m_txtProgress.SetText(progress);
        m_txtProgress.Color = progress == Done ? CommonUtil.Good : m_txtRequestTime.Color;
    }

    public void OnClickSelectRequest()
    {
        if (place!.Opened)
            Bus?.OnSelectFollowerRequest(new() { ID = (uint)place.SlotId, IDX = place.FollowerRequestIdx });
        else if (IsTooEarly)
            OnClickNotOpenMessage();
    }

    void OnClickNotOpenMessage() =>
        MessagePopupExtension.SystemDlg(TemplateExtension.GetTextFormat(OpensAtLevel, Terms.m_iExtendLevel));

    public void OnClickOpen() => Deal.AskToPay(OneMore, TakeOneMore, MoneyType.CASH, Terms.m_iExtendCash,
        static () => Web?.ReqExtendRequestForFollowerList());
}
