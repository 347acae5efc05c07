/*
 * Shows one endless tower around the next floor, with its task, rewards, buffs and entry button.
 * OnShowPopup does the whole drawing from the tower's record and the floor table, and
 * OnRefreshInfiniteTower simply runs it again. It keeps the floor in m_cInfiniteTowerInfo, which
 * the start request uses, and in Now.InfiniteInfo. If Inferno's door is shut, the key popup comes
 * on top; once the server answers a start, OnResStartGame loads the scene.
 */
using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;
using static Rules.Tables.InfiniteTowerMainType;

namespace Game.UI.Modes;

/// <summary>One tower, round the floor that is next. Silrum is climbed upwards, Inferno downwards.</summary>
public sealed class InfiniteTowerPopupUI : ChallengeScreen
{
    const uint Silrum = 258010004, Inferno = 258010005, Lesson = 23020;

    [Content] RecommendModule m_cRecommend = new();
    [Content] List<RewardItem> m_listRewardItem = [];
    [Content] List<RetryBuff> m_listRetryBuff = [];
    /// <summary>From the top down.</summary>
    [Content] List<InfiniteTowerData> m_listInfiniteTower = [];
    /// <summary>Of Silrum, and of Inferno.</summary>
    [Content] List<Sprite> m_listFloorImage = [], m_listBackgroundImage = [];
    [Content] Text m_txtTitle, m_txtTask, m_txtTower, m_txtKeyCount;
    [Content] ExtendedButton m_btnPlay;
    [Content] Image m_imgBackground;
    [Content] GameObject m_objKey;
    /// <summary>Where the tower ends above and below, and the mark of the floor that is next.</summary>
    [Content] Image m_objTopEffect, m_objBottomEffect;
    [Content] GameObject m_objIngEffect;
    [Content] List<Sprite> m_listTopImage = [], m_listBottomImage = [];

    InfiniteTowerInfo m_cInfiniteTowerInfo = null!;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyInfiniteTowerPopupUI;

    public static void Open(InfiniteTowerMainType tower) =>
        Bus?.ShowPopupUI(PopupUIType.LobbyInfiniteTowerPopupUI, tower);

    /// <summary>A hero that the server has told nothing of stands at the door.</summary>
    public static InfiniteTowerInfoData RecordOf(InfiniteTowerMainType tower) =>
        MyHero.InfiniteTowerDic.GetValueOrDefault(tower) ?? new(new() { TowerType = (int)tower });

    protected override void OnShowPopup(object? obj)
    {
        var tower = (InfiniteTowerMainType)obj!;
        var floors = Tables.InfiniteTower;
        var record = RecordOf(tower);
        var isSilrum = tower == INFINITE_TOWER_SILRUM;
        // The lookup goes by the last cleared id. When it finds no floor, the tower's last one is
        // shown, so its list must not be empty.
        var floor = floors.GetInfiniteTowerInfo(tower, (uint)record.iLastClearTowerID)
            ?? floors.GetInfiniteInfoList(tower)[^1];
        m_cInfiniteTowerInfo = floor;
        Now.InfiniteInfo = floor;
        ShowTitle(Texts.EndlessTowers);
        m_txtTower.SetText(isSilrum ? Silrum : Inferno);
        // True only after the fallback above: the floor shown is then the very one cleared last.
        // It turns the task into a closing text and disables the play button.
        var isDone = record.iLastClearTowerID == floor.m_uID; // there is no further one
        var isNormal = floor.m_eInfiniteTowerSubType == InfiniteTowerSubType.NORMAL;
        m_txtTitle.SetTextFormat(isNormal ? Texts.Floor : Texts.SpecialFloor, floor.m_iFloorString);
        m_txtTask.SetText(isDone
            ? TemplateExtension.GetText(isSilrum ? Texts.EndOfSilrum : Texts.EndOfInferno)
            : StageTask.Of(floor.m_szIngamePrefab, floor.m_eModeType, floor.m_iTimeLimit)?.Words ?? "");
        // The key count belongs to Silrum's screen, where it is set against the number that
        // Inferno's door needs.
        m_objKey.SetActive(isSilrum);
        m_txtKeyCount.Value = InfiniteTowerKeyPopupUI.KeyText(ChallengeRules.KeysFor(INFINITE_TOWER_INFERNO));
        m_cRecommend.SetInfo(floor.m_iOfferPower);
        m_btnPlay.SetPrice(MoneyType.INFINITE_TOWER_TICKET, -1);
        m_btnPlay.interactable = !isDone;
        RewardItem.Fill(m_listRewardItem, [.. Rewards(floor)]);
        m_listRetryBuff.ForEach(buff => buff.SetInfo(floor, record.iFailedCount, onlyLatestShines: false));
        SetFloors(floor, record, isSilrum, isDone);
        EndLesson(Lesson);
        // Comes last, when this screen is filled in, because the key popup lies over it and may
        // close it.
        if (!isSilrum && !record.bTowerOpen)
            InfiniteTowerKeyPopupUI.Open(floor);
    }

    static IEnumerable<RewardInfo> Rewards(InfiniteTowerInfo floor)
    {
        // A reward id of 0 means that this slot gives nothing, so a floor has none, one or two
        // rewards.
        if (floor.m_uClear1RewardID != 0)
            yield return new(floor.m_eClear1Reward, floor.m_uClear1RewardID, floor.m_iClear1RewardCount);
        if (floor.m_uClear2RewardID != 0)
            yield return new(floor.m_eClear2Reward, floor.m_uClear2RewardID, floor.m_iClear2RewardCount);
    }

    void SetFloors(InfiniteTowerInfo next, InfiniteTowerInfoData record, bool isSilrum, bool isDone)
    {
        // Picks the tower's pictures in the sprite lists: 0 for Silrum, 1 for Inferno.
        var look = isSilrum ? 0 : 1;
        m_imgBackground.Sprite = m_listBackgroundImage[look];
        m_objTopEffect.Sprite = m_listTopImage[look];
        m_objBottomEffect.Sprite = m_listBottomImage[look];
        // The slot farthest ahead in the climb: the top one for Silrum, the bottom one for
        // Inferno.
        var furthest = isSilrum ? 0 : m_listInfiniteTower.Count - 1;
        foreach (var (k, view) in m_listInfiniteTower.Index())
        {
            // The next floor sits in slot 1 for both towers. If its id is 50, slots 0, 1 and 2 are
            // 51, 50 and 49 in Silrum, but 49, 50 and 51 in Inferno. This relies on ids rising by
            // one from floor to floor. An id without a row gives null, and that slot's picture is
            // hidden.
            var id = next.m_uID + (isSilrum ? 1 - k : k - 1);
            var row = Tables.InfiniteTower.Collection.GetValueOrDefault((uint)id);
            var state = InfiniteTowerFloorState.None;
            // The lock goes before the clock, so a special floor in the farthest slot shows only
            // the lock.
            if (k == furthest)
                state = InfiniteTowerFloorState.Lock;
            else if (row?.m_eInfiniteTowerSubType == InfiniteTowerSubType.SPECIAL && !(isDone && row == next))
                state = InfiniteTowerFloorState.TimeAttack;
            // Without a row the comparison is with null and gives false, so an empty slot never
            // counts as cleared.
            view.SetInfo(row, state, m_listFloorImage[look], isCleared: row?.m_uID <= record.iLastClearTowerID);
        }
        var isFirst = record.iLastClearTowerID == 0;
        var isLast = next.IsLast();
        // Silrum's last floor is at the top and its first at the bottom; for Inferno it is the
        // other way round, so the two ends swap.
        m_objTopEffect.Show(isSilrum ? isLast : isFirst);
        m_objBottomEffect.Show(isSilrum ? isFirst : isLast);
        m_objIngEffect.SetActive(!isDone);
    }

    public override void OnRefreshInfiniteTower(object? _obj)
    {
        // Draws again only while this screen is the active popup, and for the tower that is passed
        // in.
        if (_obj is InfiniteTowerMainType && Screens.GetActivePopup() == GetPopupUIType())
            OnShowPopup(_obj);
    }

    public override void OnShowChangeWarPoint() => m_cRecommend.OnChangeWarPoint();

    public void OnClickStartInfiniteTower()
    {
        // Room is checked only if there is a ticket, so at most one refusal is shown.
        if (!Refuse.Briefly(MyHero.infiniteTowerTicket < 1, Texts.NoTowerTickets)
            && !Refuse.Room(RewardType.NONE, ChallengeRules.RoomForFloor))
            Web?.ReqStartInfiniteTower(m_cInfiniteTowerInfo.m_uID);
    }

    public override void OnResStartGame(object? _obj)
    {
        // The pattern matches only a boxed uint; a floor id passed as an int would be ignored.
        if (_obj is uint floor)
            VezSceneManager.Instance.LoadScene(SceneType.InfiniteTowerScene, floor);
    }
}
