/*
 * Shows one stage of the reverse story and starts its battle. Open hands the stage over as the
 * popup's argument; OnShowPopup keeps it in m_cReverseInfo, writes the texts and leaves what
 * depends on the hero to ShowDeal, which later refreshes repeat alone. A press on start takes one
 * of two ways: with IsReverseStoryKept a request goes out and OnResStartReverseStory leads on to
 * Begin, otherwise Begin runs at once with key 0.
 */
using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>
/// A stage of the reverse story, and its start. Only where a server keeps that story, it has a price and rewards.
/// </summary>
public sealed class ReverseStoryInfoPopupUI : UIPopup
{
    const uint EnoughForToday = 145000008, NotOpen = 145000009;

    [Content] RecommendModule m_cRecommandModule = new();
    [Content] List<RewardItem> m_listFixReward = [], m_listRandomReward = [];
    [Content] Text m_txtTitle, m_txtStoryInfo, m_txtHiddenInfo, m_txtGold, m_txtExp, m_txtRepeatCountValue;

    /// <summary>
    /// What is seen of it: the first for a stage that is new, the second for one that was won, the last where nothing
    /// is paid.
    /// </summary>
    [Content] ExtendedButton m_btnStart, m_btnRepeat, m_btnFree;

    /// <summary>All that tells of prices and rewards.</summary>
    [Content] List<GameObject> m_listPaid = [];

    ReverseStoryInfo? m_cReverseInfo;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyReverseStoryInfoUI;

    public static void Open(ReverseStoryInfo stage) =>
        Bus?.ShowPopupUI(PopupUIType.LobbyReverseStoryInfoUI, stage);

    protected override void OnShowPopup(object? obj)
    {
        m_cReverseInfo = obj as ReverseStoryInfo;
        // An argument of another type leaves the field null, and then neither a refresh nor the
        // start button does anything.
        if (m_cReverseInfo is not { } stage)
            return;
        var number = TemplateExtension.GetText(stage.m_uStageNumStringTIDRef);
        m_strPopupName = TemplateExtension.GetTextFormat(ReverseStoryPopupUI.ChapterName, (int)stage.m_eChapter);
        m_cRecommandModule.SetInfo(stage.m_iOfferPower);
        m_txtTitle.Value = $"{number} {TemplateExtension.GetText(stage.m_uStageNameStringTIDRef)}";
        m_txtStoryInfo.Value = TemplateExtension.GetText(stage.m_uStageDescStringTIDRef);
        m_txtHiddenInfo.Value = stage.m_eStageType == ReverseStoryStageType.REVERSE_HIDDEN
            ? TemplateExtension.GetText(stage.m_uHiddenMissionStringTIDRef)
            : "";
        ShowDeal(stage);
    }

    /// <summary>
    /// Run on opening and on each refresh, since wins and plays left may have changed in between.
    /// Exactly one of the three buttons is shown: m_btnFree if nothing is paid, or else the one
    /// that isWon picks. Paid and won, for example, gives false, false, true.
    /// </summary>
    void ShowDeal(ReverseStoryInfo stage)
    {
        var isPaid = MyHero.IsReverseStoryKept;
        var isWon = MyHero.ClearedReverseStages.Contains(stage.m_uID);
        m_listPaid.ForEach(part => part.SetActive(isPaid));
        m_btnFree.Show(!isPaid);
        m_btnStart.Show(isPaid && !isWon);
        m_btnRepeat.Show(isPaid && isWon);
        m_btnStart.SetPrice(MoneyType.STAMINA, stage.m_iConsumeStamina);
        m_btnRepeat.SetPrice(MoneyType.STAMINA, stage.m_iConsumeStamina);
        RewardItem.Fill(m_listFixReward, ReverseStoryStageItem.FixedRewards(stage));
        var random = Tables.RewardInfo.GetRewardGroup(stage.m_uRandomRewardTIDRef);
        RewardItem.Fill(m_listRandomReward, [.. random.Select(row => new RewardInfo(row, 0))]);
        m_txtGold.Value = stage.m_iGold.ToString("N0");
        m_txtExp.Value = stage.m_iExp.ToString("N0");
        // With a limit of 3 and 1 play left, this reads 2 of 3.
        m_txtRepeatCountValue.Value = ReverseStoryStageItem.PlaysOf(stage);
    }

    public override void OnShowChangeWarPoint() => m_cRecommandModule.OnChangeWarPoint();

    public override void OnRefreshReverseStory()
    {
        if (m_cReverseInfo != null)
            ShowDeal(m_cReverseInfo);
    }

    /// <summary>On a new day, it can be begun as often as before.</summary>
    public override void OnResQuestRemainSec() => OnRefreshReverseStory();

    public void OnClickStart()
    {
        // A true from Refuse means that the start is off. The checks run from left to right, so
        // runes aren't asked about once equipment has been refused.
        if (m_cReverseInfo is not { } stage || Refuse.Room(RewardType.ITEMEQUIP) || Refuse.Room(RewardType.ITEMRUNE))
            return;
        if (!MyHero.IsReverseStoryKept)
        {
            // Only stamina is tested on this way; the tests for an open stage and for plays left
            // belong to the branch below.
            if (!Refuse.Briefly(MyHero.stamina < stage.m_iConsumeStamina, Texts.NoStamina))
                Begin(stage.m_uID, key: 0);
        }
        else if (!Refuse.Briefly(!MyHero.IsReverseStageOpen(stage), NotOpen)
            && !Refuse.Briefly(MyHero.GetReversePlaysLeft(stage) < 1, EnoughForToday)
            && !Refuse.Briefly(MyHero.stamina < stage.m_iConsumeStamina, Texts.NoStamina))
        {
            // No scene is loaded yet: that waits for OnResStartReverseStory, which brings the
            // stage's id with it.
            Web?.ReqStartReverseStory(stage.m_uID);
        }
    }

    /// <summary>
    /// The key is read from Now, so it must have been stored there before this is called; Begin
    /// then writes the same value back.
    /// </summary>
    public override void OnResStartReverseStory(uint uStageID) => Begin(uStageID, Now.ReverseStoryStartKey);

    /// <param name="key">The server's, or 0 if none knows of it.</param>
    static void Begin(uint stage, long key)
    {
        // Key and stage are both set before the scene is loaded, so that they are in place when it
        // starts. Writing 0 also clears a key left from an earlier start.
        Now.ReverseStoryStartKey = key;
        Now.SetGamePlayInfo(ContentType.REVERSE_STORY, stage);
        VezLogManager.Debug("리버스 스토리 인게임 접속");
        VezSceneManager.Instance.LoadScene(SceneType.ReverseStoryScene, 0);
    }
}
