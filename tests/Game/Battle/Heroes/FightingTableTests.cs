using Game.Battle;
using Rules.Fight;
using static Rules.Fight.ePlayerFsm;

namespace Game.Tests.Heroes;

/// <summary>The transitions, read the other way round: state by state.</summary>
public sealed class FightingTableTests
{
    const string Heavy = "eDamageKnockBack>DmgKnockBack eDamageKnockBackStrong>DmgKnockBackStrong eDamageKnockDown>DmgKnockDown "
        + "eDamageKnockDownRot>DmgKnockDownRot eDamageUp>DmgUp ";
    const string Hits = Heavy + "eDamageNatk>Dmg eDamageAir>Dmg ";
    const string Dies = "eDead>Dead ", Ends = Dies + "eVictory>Victory ";
    const string Stopped = Ends + "eForceBIdle>BIdle ", Stunned = "eSDamageStun>DmgStun ";
    const string Free = Hits + Ends + Stunned + "ePadDodgeClick>Dodge ePadSkillClick>INS ePadSkillMainClick>INSMainPre ePadTagClick>TagOut "
        + "ePadRageModeClick>Rage ePadBlitzAttackClick>INSBlitz ";
    const string Guards = "ePadSkillDefClick>INSDef ", Runs = "ePadRunToDir>Run ", Strikes = "ePadNAtkClick>NAtkDash ";
    const string Juggled = Dies + "eDamageNatk>DmgAir eDamageAir>DmgAir eDamageKnockBackStrong>DmgKnockBackStrong eDamageUp>DmgUp ";

    public static TheoryData<ePlayerFsm[], string, string> Tables => new()
    {
        { [NIdle, BIdle], Free + Guards + Runs + Strikes + "eSkillSub>INSSub eTagIn>TagIn eINSTagIn>INSTagIn eNatkTag>NAtkTag", "" },
        { [Run], Free + Guards + Strikes + "ePadCenter>BIdle eForceBIdle>BIdle", "" },
        { [Dodge], Stopped, Runs },
        { [NAtkDash], Free + "eForceBIdle>BIdle", "" },
        { [NAtkDashAtk, NAtk1, NAtk2, NAtk3, NAtk4], Free + Guards, Runs },
        { [INS], Stopped + "ePadDodgeClick>Dodge eDamageKnockBackStrong>DmgKnockBackStrong", Runs + Guards },
        { [INSDef], Stopped + Heavy + Stunned, "" },
        { [INSPS], Stopped, Runs },
        { [INSBlitz], Stopped, Runs + Guards },
        { [INSMain, TagIn], "", Runs + "ePadSkillClick>INS" },
        { [INSMainPre, INSSub, TagOut, INSTagOut, INSTagIn, NAtkTag, CutScene], "", "" },
        { [Rage], Dies + Stunned, Runs },
        { [Victory, DmgKnockBackStrong], Dies, "" },
        { [Dmg], Dies + Hits, "" },
        { [DmgKnockBack], Ends + Heavy, "" },
        { [DmgKnockDown], Ends + "eDamageKnockBackStrong>DmgKnockBackStrong eDamageUp>DmgUp", "" },
        { [DmgKnockDownRot], Ends, "" },
        { [DmgUp], Juggled + "eDamageKnockBack>DmgKnockBack", "" },
        { [DmgAir], Juggled + "eDamageKnockDown>DmgKnockDown eDamageKnockDownRot>DmgKnockDownRot", "" },
        { [DmgStun], Ends + Hits + "eSDamageStopStun>BIdle", "" },
        { [Up], Ends + Hits + Stunned, "" },
        { [Dead], "eRebirth>BIdle", "" },
    };

    [Theory]
    [MemberData(nameof(Tables))]
    public void A_state_gives_way_to_these_inputs_and_to_no_others(ePlayerFsm[] states, string always, string late)
    {
        foreach (var state in states)
        {
            Assert.Equal(Sorted(always), Rows(state, isLate: false));
            Assert.Equal(Sorted(always + " " + late), Rows(state, isLate: true));
        }
    }

    static string[] Sorted(string rows) => [.. rows.Split(' ', StringSplitOptions.RemoveEmptyEntries).Order()];

    static string[] Rows(ePlayerFsm state, bool isLate) =>
    [
        .. (from input in Enum.GetValues<eInputType>()[..^1]
            let next = PlayerTransitions.Find(state, input, isLate)
            where next != null
            select $"{input}>{next}").Order(),
    ];
}
