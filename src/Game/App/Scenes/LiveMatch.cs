using System.Collections;
using System.Diagnostics;
using System.Numerics;
using Engine.Core;
using Game.Battle;
using Game.UI.Framework;
using OvrinCommon;
using Rules.Model;
using Rules.Tables;

namespace Game.App;

/// <summary>The steps with which every scene begins that is shared with other players' games.</summary>
static class LiveMatch
{
    /// <summary>Seconds beyond those that the server gives the slowest for loading.</summary>
    const float Patience = 30;

    public static IEnumerator Preload(PartyData party) => Preloading.InTurn(
    [
        .. new[] { MyHero.hero_id, MyHero.CreatureId }
            .Concat(party.Members.SelectMany(other => new[] { (uint)other.HeroId, (uint)other.CreatureId }))
            .Select(unit => Actors.PreloadPCResources(unit, isLobby: false)),
    ]);

    /// <summary>Makes another player's hero, and its partner out of sight.</summary>
    public static void CreateReplicas(PVPOtherHero other, Vector3 place, Quaternion turn, string tag, bool hasBars)
    {
        var outfits = VezPlayerManager.Party.GetOutfits(other.HeroIdx);
        Create(other.HeroIdx, other.HeroId, other.CreatureIdx)?.EquipOutfitsAll(outfits!);
        Create(other.CreatureIdx, other.CreatureId, other.HeroIdx)?.SetVisible(false);

        NetPlayerFsmLifeObject? Create(long serial, int unit, long changesWith)
        {
            var made = Actors.CreatePlayer(serial, (uint)unit, place, turn, tag, changesWith, bNetPlayer: true);
            if (made.Actor<NetPlayerFsmLifeObject>() is not { } replica)
                return null;
            replica.LoadAnimationClips();
            replica.SetStatus(other.HeroHp);
            if (hasBars)
            {
                replica.SetHpbarComponets(VezSceneManager.CurrentScene!.GetSceneType());
                replica.VisibleHudHp(replica.IsHero());
            }
            return replica;
        }
    }

    /// <summary>
    /// Says that this game has loaded, and waits until all have. If the server never says so, the game starts anew.
    /// </summary>
    public static IEnumerator WaitingSceneChange(Action then)
    {
        VezNetworkManger.TCP_PVP?.ReqTcpPvpLoading(100, true);
        var scenes = VezSceneManager.Instance;
        var waited = Stopwatch.StartNew();
        var longest = Patience + (Tables.Battle.FindContext((uint)BattleType.TEAM)?.m_iLoading ?? 0);
        while (!scenes.bIsPVPSceneChange && waited.Elapsed.TotalSeconds < longest)
            yield return Wait.Frame;
        if (!scenes.bIsPVPSceneChange)
            MessagePopupExtension.ConfirmDlg(Texts.LostTouch, static () => VezGameSystem.Instance.RestartGame());
        scenes.bIsPVPSceneChange = false;
        then();
    }
}
