using Rules.Fight;
using Rules.Tables;

namespace Rules.Model;

/// <summary>Followers and their requests, soul stones, possession spirits.</summary>
partial class HeroData
{
    /// <summary>Every follower of the game, by the ids of their rows.</summary>
    public readonly OrderedDictionary<uint, FollowerData> FollowerDataList = [];

    /// <summary>Every kind of soul stone, by the ids of their rows, with what the hero has of it.</summary>
    public readonly OrderedDictionary<uint, Soul> SoulList = [];

    /// <summary>The board, by the server's indexes.</summary>
    public readonly OrderedDictionary<long, RequestForFollower> RequestForFollowerMap = [];

    /// <summary>How often the board was drawn anew today.</summary>
    public int followerRequestRenewalCount;

    /// <summary>Every spirit of the game, by its kind.</summary>
    public readonly OrderedDictionary<PossessionType, List<PossessionData>> PossessionDataDic = [];

    public Possession? EquipedPossession;

    /// <summary>The server has told of all its spirits. A login tells only of the one that is worn.</summary>
    public bool KnowsSpirits;

    /// <summary>What that spirit wears.</summary>
    public readonly List<ItemData> PossessionEquipItemList = [];

    /// <summary>The spirit that was picked on its screen.</summary>
    public long ClickPossessionTID;

    /// <summary>The server's index of the follower that fights beside the hero; 0 for none.</summary>
    public long EquipFollowerIdx;

    double renewalResetTime;

    public uint CreatureId => creature.creature_id;

    public long CreatureIdx => creature.creature_idx;

    // ---- Followers

    /// <summary>What a summoning or a promotion told.</summary>
    public void AddFollower(Follower follower)
    {
        if (GetFollower((uint)follower.FollowerId) is { } entry)
            entry.SetSummonFollower(follower);
        else
            VezLogManager.Error("There is no follower {0}", follower.FollowerId);
    }

    public FollowerData? GetFollower(uint id) => FollowerDataList.GetValueOrDefault(id);

    public FollowerData? GetFollower(long idx) =>
        FollowerDataList.Values.FirstOrDefault(follower => follower.IDX == idx);

    public FollowerData? GetEquipFollower() => EquipFollowerIdx == 0 ? null : GetFollower(EquipFollowerIdx);

    public void SetEquipFollowerIdx(long lIdx)
    {
        GetEquipFollower()?.IsEquipped = false;
        EquipFollowerIdx = lIdx;
        GetEquipFollower()?.IsEquipped = true;
    }

    /// <summary>A follower goes away on a request, or is back.</summary>
    public void UpdateRequestFollower(long idx, bool requesting) => GetFollower(idx)?.Requesting = requesting;

    // ---- Soul stones

    /// <summary>A new count, or more of it. Stones that no table knows are passed over.</summary>
    public void ChangeSoulStoneCount(Soul soul, bool isAdd)
    {
        if (GetSoulStone((uint)soul.SoulId) is not { } held)
            return;
        held.SoulIdx = soul.SoulIdx;
        held.SoulCount = isAdd ? held.SoulCount + soul.SoulCount : soul.SoulCount;
    }

    public Soul? GetSoulStone(uint id) => SoulList.GetValueOrDefault(id);

    public int GetSoulStoneCount(uint soulStoneID) => GetSoulStone(soulStoneID)?.SoulCount ?? 0;

    // ---- Requests

    /// <summary>Seconds until the board can be drawn anew as often as at first.</summary>
    public double FollowerRequestRenewalRemainSec => renewalResetTime - Time.RealNow;

    public void SetFollowerRequestRenewal(int count, double resetSec)
    {
        followerRequestRenewalCount = count;
        renewalResetTime = Time.RealNow + resetSec;
    }

    /// <summary>A request takes the place of what was known of it, and tells when it ends.</summary>
    public void UpdateRequestFollower(RequestForFollower request)
    {
        if (GetFollowerRequest(request.FollowerRequestIdx) is { } old)
            ModelTimer.Stop(ref old.TimerActionIdx);
        RequestForFollowerMap[request.FollowerRequestIdx] = request;
        if (request.RequestRemainTime > 0)
            request.TimerActionIdx = ModelTimer.Start(request.RequestRemainTime,
                () => Session.News.ErrandEnded?.Invoke(request.FollowerRequestIdx));
    }

    public RequestForFollower? GetFollowerRequest(long idx) => RequestForFollowerMap.GetValueOrDefault(idx);

    /// <summary>Seconds until the last request ends; 0 when none runs.</summary>
    public double GetSortFollowerRequestRemainTime() =>
        RequestForFollowerMap.Values.Select(request => request.RequestRemainTime).DefaultIfEmpty().Max();

    // ---- Possession spirits

    public IEnumerable<PossessionData> Spirits => PossessionDataDic.Values.SelectMany(kind => kind);

    /// <summary>What any reply told of a spirit. The pieces that it wears have to be known by then.</summary>
    public void AddPossession(OvrinCommon.PossessionMonster possession)
    {
        if (GetPossession((uint)possession.MonsterPcid) is not { } spirit)
            return;
        spirit.SetPossessionData(possession);
        if (possession.IsEquipped || possession.PossessionIdx == EquipedPossession?.lPossessionIdx)
            SetEquipPossession(spirit);
    }

    /// <param name="equipped">The one whose form the hero takes from now on; none for none.</param>
    public void SetEquipPossession(PossessionData? equipped)
    {
        foreach (var spirit in Spirits)
            spirit.IsEquipped = spirit == equipped;
        EquipedPossession = equipped?.GetPossessionData;
        Replace(PossessionEquipItemList, equipped?.GetEquipItem?.Values ?? [], item => item);
    }

    /// <summary>A piece was built anew: the spirit that wears it must not keep the old one.</summary>
    void RenewOnSpirits(ItemData item)
    {
        var slot = item.context.m_ePossessionEquipSlot;
        foreach (var spirit in Spirits.Select(one => one.GetPossessionData).Append(EquipedPossession))
            if (spirit?.Equipped_Item.GetValueOrDefault(slot)?.item_idx == item.item_idx)
                spirit.Equipped_Item[slot] = item;
        if (PossessionEquipItemList.FindIndex(old => old.item_idx == item.item_idx) is >= 0 and var at)
            PossessionEquipItemList[at] = item;
    }

    public PossessionData? GetPossession(PossessionType eType, uint id) =>
        PossessionDataDic.GetValueOrDefault(eType)?.Find(spirit => spirit.TID == id);

    /// <summary>A spirit by its PC id, which all its grades share.</summary>
    public PossessionData? GetPossession(uint _uPcId) =>
        Spirits.FirstOrDefault(spirit => spirit.PossessionInfo.m_uPCTIDRef == _uPcId);

    /// <summary>A spirit by the server's index.</summary>
    public PossessionData? GetPossessionData(long _uIDX) =>
        _uIDX == 0 ? null : Spirits.FirstOrDefault(spirit => spirit.IDX == _uIDX);

    public PossessionInfo? GetEquipPossessionInfo(long _uIDX) => GetPossessionData(_uIDX)?.PossessionInfo;

    public PossessionData? GetEquipPossession() =>
        EquipedPossession == null ? null : PossessionData.Of(EquipedPossession, this);

    /// <summary>How long the hero keeps the spirit's form, in seconds.</summary>
    public float GetPossessionAliveTime() =>
        GetEquipPossession() is { } spirit
            ? spirit.PossessionInfo.m_fTime + (spirit.AwakeInfo?.m_fIncreaseTime ?? 0)
            : 0;

    /// <summary>Whether the spirit is good enough for a skill. Without a spirit, the first two are free.</summary>
    public bool IsEnablePossessionSkill(ActiveSlotType eActiveSlotType)
    {
        if (GetEquipPossession() is not { } spirit)
            return eActiveSlotType is ActiveSlotType.SKILL_1ST or ActiveSlotType.SKILL_2ND;
        var needed = eActiveSlotType switch
        {
            ActiveSlotType.SKILL_1ST => spirit.PossessionInfo.m_e1stSkillGrade,
            ActiveSlotType.SKILL_2ND => spirit.PossessionInfo.m_e2ndSkillGrade,
            ActiveSlotType.SKILL_3RD => spirit.PossessionInfo.m_e3rdSkillGrade,
            _ => GradeType.NONE,
        };
        return needed != GradeType.NONE && spirit.Grade >= (int)needed;
    }
}
