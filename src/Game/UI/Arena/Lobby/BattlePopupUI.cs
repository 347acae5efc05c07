using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Matches;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>The ways of fighting other players. Each opens with a stage of the dungeon, but for one that stays shut.</summary>
public sealed class BattlePopupUI : UIPopup
{
    const uint Title = 200020011, TeamHours = 254010203, LessonOfDuels = 21010;

    [Record]
    public sealed class BattleContents
    {
        public BattleType Type;
        public GameObject LockUIObject = null!;
        public Text LockUIText = null!;
        public HotTimeIconUIModule? HotTimeIconModule;
    }

    [Content] List<BattleContents> m_BattleContentsList = [];
    [Content] Text? m_txtTeamHours;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyBattleUI;

    public static bool IsOpen(BattleType type) =>
        MyHero.ZarnStageInfoMap.ContainsKey((int)MatchRules.RowOf(type).m_uOpenZarnTIDRef);

    protected override CanvasGroupType Hides => CanvasGroupType.Static;

    protected override void OnShowPopup(object? obj)
    {
        m_strPopupName = TemplateExtension.GetText(Title);
        var today = VezDataManager.NetData.ServerTime.Date;
        m_txtTeamHours.SetTextFormat(TeamHours, When.Clock(today + MatchRules.Opening), When.Clock(today + MatchRules.Closing));
        foreach (var entry in m_BattleContentsList.Where(entry => entry.Type != BattleType.NONE))
        {
            entry.HotTimeIconModule?.OnEnter();
            entry.LockUIObject.SetActive(!IsOpen(entry.Type));
            if (Tables.Zarn.FindContext(MatchRules.RowOf(entry.Type).m_uOpenZarnTIDRef) is { } stage)
                entry.LockUIText.SetTextFormat(Texts.OpensAfterZarnStage, TemplateExtension.GetText(stage.m_uTitleStringTIDRef),
                    GameData.GetZarnLevelText(stage.m_eZarnLevel), stage.m_iLevel);
        }
    }

    protected override void OnHidePopup() =>
        m_BattleContentsList.ForEach(entry => entry.HotTimeIconModule?.OnDispose());

    public void OnUIClickPVP()
    {
        if (IsOpen(BattleType.DUEL))
            Tutorials.CheckEndTutorial(LessonOfDuels, TutoTermsType.BUTTON_CLICK, true);
        Enter(BattleType.DUEL);
    }

    public void OnUIClickArena() => Enter(BattleType.TEAM);

    public void OnUIClickSyncPvP() => Enter(BattleType.SYNC_DUEL);

    static void Enter(BattleType type)
    {
        if (IsOpen(type))
            Web?.ReqEnterBattle(type);
    }

    public override void OnBattleEnter(BattleType type)
    {
        if (HeroData.TicketOf(type) != MoneyType.NONE)
            LeaguePopupUI.Open(type);
    }

    public override void OnHotTimeStart(HotTimeEvent ev) =>
        m_BattleContentsList.ForEach(entry => entry.HotTimeIconModule?.OnHotTimeStart(ev));

    public override void OnHotTimeEnd(HotTimeEvent ev) =>
        m_BattleContentsList.ForEach(entry => entry.HotTimeIconModule?.OnHotTimeEnd(ev));
}
