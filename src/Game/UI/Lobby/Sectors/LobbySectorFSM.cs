using System.Collections;
using Engine.Core;
using Game.App;
using OvrinCommon;
using Rules.Model;

namespace Game.UI.Lobby;

/// <summary>
/// The places behind the lobby's screens, of which one is shown. A screen may go back to the place before its own. Each is
/// loaded when it is needed first, and kept until the lobby ends.
/// </summary>
public sealed class LobbySectorFSM : FSMSystem
{
    readonly Dictionary<ELobbySectorType, FsmLobbyBase> m_dicFsmState = [];
    readonly Stack<(ELobbySectorType Type, object? Param)> m_stackFsmState = [];

    /// <summary>How many places "back" knows.</summary>
    public int StackCount => m_stackFsmState.Count;

    protected override void OnCreate()
    {
        InitFsmSystem();
        GameObject.GetOrAdd<LobbySectorEventHandler>();
    }

    void InitFsmSystem()
    {
        FsmLobbyBase[] states =
        [
            new FsmLobbyNormal(this), new FsmLobbyLoopBG(this), new FsmLobbyGacha(this), new FsmLobbyRaid(this),
            new FsmLobbyCharacterView(this), new FsmLobbyHeroInfoView(this), new FsmLobbyArenaMatching(this),
            new FsmLobbyWorldBoss(this),
        ];
        foreach (var state in states)
        {
            AddState(state);
            m_dicFsmState.Add(state.SectorType, state);
        }
    }

    public LobbySectorInfo? GetCurrentSectorInfo() => (CurrentState as FsmLobbyBase)?.SectorInfo;

    /// <summary>
    /// Where a place can't be shown, the present one stays. The request counts all the same: its sender will go back.
    /// </summary>
    public void GoToState(ELobbySectorType eState, object? param)
    {
        if (eState == ELobbySectorType.Previous)
        {
            m_stackFsmState.TryPop(out _);
            if (m_stackFsmState.TryPeek(out var before))
                Enter(m_dicFsmState[before.Type], before.Param);
            else
                GoToState(ELobbySectorType.LoopBG, null);
        }
        else if (m_dicFsmState.TryGetValue(eState, out var state))
        {
            Enter(state, param);
            if (eState == ELobbySectorType.LoopBG)
                m_stackFsmState.Clear();
            m_stackFsmState.Push((eState, param));
        }
    }

    void Enter(FsmLobbyBase state, object? param)
    {
        if (state.Prepare(param))
            GoToState(state, param);
    }

    // ---- Other players

    public void CreateArenaMatchingPlayer(object? oParam) =>
        Admit<FsmLobbyArenaMatching>(oParam, VezDataManager.ArenaPVPData, "CreateMatchingPlayer");

    public void CreateWorldBossPlayer(object? oParam) =>
        Admit<FsmLobbyWorldBoss>(oParam, VezDataManager.worldBossData, "CreateWorldBossPlayer");

    void Admit<T>(object? oParam, PartyData party, string who) where T : FsmLobbyParty
    {
        if (oParam is PVPOtherHero member)
            StartRoutine(AdmitWhenShown<T>(member, party));
        else
            VezLogManager.Debug("{0} : Fsm : oParam is Null", who);
    }

    /// <summary>The server may name somebody before the room is there. If the party is over by then, nobody comes.</summary>
    IEnumerator AdmitWhenShown<T>(PVPOtherHero member, PartyData party) where T : FsmLobbyParty
    {
        while (CurrentState is not T)
        {
            yield return Wait.Frame;
            if (party.GetPvPOtherPlayer(member.HeroIdx) == null)
                yield break;
        }
        ((T)CurrentState).SetCharacter(member);
    }

    public void OnLeaveWorldBossParty()
    {
        if (CurrentState is not FsmLobbyWorldBoss room)
            return;
        room.DeleteOtherPlayer();
        room.SetMyCharacter();
    }
}
