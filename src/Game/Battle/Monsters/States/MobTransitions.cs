using Rules.Fight;
using static Rules.Fight.eInputType;
using static Rules.Fight.eMobFsm;
using Row = (Rules.Fight.eInputType Input, Rules.Fight.eMobFsm Answer);

namespace Game.Battle;

/// <summary>
/// What each state of a monster answers to an input: the state to go to, or one of a few things to do in its place.
/// </summary>
public static class MobTransitions
{
    public const eMobFsm Refuse = eMobFsm.Max, Ignore = Refuse + 1;

    /// <summary>Stands still for a moment, so that the hit is felt.</summary>
    public const eMobFsm Pause = Refuse + 2;

    /// <summary>Is drawn to who has grabbed it, while it goes on with what it does.</summary>
    public const eMobFsm Pull = Refuse + 3;

    /// <summary>Begins a skill with the move that its row asks for.</summary>
    public const eMobFsm Prepare = Refuse + 4;

    static readonly Row[] ends = [(eDead, Dead), (eEscape, Escape)];
    static readonly Row[] light = [(eDamageNatk, Dmg), (eDamageAir, Dmg), (eDamageKnockBack, DmgKnockBack)];

    static readonly Row[] heavy =
    [
        (eDamageKnockDown, DmgKnockDown), (eDamageKnockDownRot, DmgKnockDownRot),
        (eDamageUp, DmgUp), (eDamageKnockBackStrong, DmgKnockBackStrong),
    ];

    /// <summary>What happens to whoever stands on his feet.</summary>
    static readonly Row[] hits = [.. light, .. heavy, (eDamagePS, DmgKnockDown), (eDamageGrab, Pull), .. ends];

    static readonly Row stuns = (eSDamageStun, DmgStun), halts = (eForceBIdle, BIdle);
    static readonly Row pauses = (eEventPause, Pause), goesOn = (eEventPause, Ignore);

    // Later entries of a state go before earlier ones. Spawn, Cutscene, Escape and Dead refuse everything.
    static readonly eMobFsm[,] answers = Make(
    [
        ([NIdle], [.. hits, stuns, goesOn, (eBossCam, BossCam)]),
        ([BIdle], [.. hits, stuns, goesOn, (ePadSkillClick, Prepare), (eEventRunBack, RunBack), (eBossCam, BossCam)]),
        ([Run], [.. hits, stuns, goesOn, (ePadSkillClick, Prepare), (eEventRunBack, RunBack), halts]),
        ([WalkL, WalkR, WalkB], [.. hits, stuns, goesOn, (ePadSkillClick, INSRun)]),
        ([RunBack, Teleport, INSRun], [.. hits, stuns, halts]),
        ([NAtk], [.. hits, stuns, goesOn]),
        ([INSPre, INSPreLoop], [.. heavy, .. ends, stuns, goesOn]),
        ([INS], [.. light, .. heavy, .. ends, stuns, goesOn]),

        ([DmgStun], [.. hits, (eSDamageStopStun, BIdle)]),
        ([Dmg, DmgKnockBack], [.. hits, pauses]),
        ([DmgGrab], [.. hits, pauses, (eDamageNatk, Refuse), (eDamageAir, Refuse), (eDamageGrab, DmgGrab)]),

        // Off its feet it can't die: that waits until it lies.
        ([DmgKnockBackStrong, DmgKnockDownRot], [pauses]),
        ([DmgKnockDown], [pauses, (eDamageKnockBackStrong, DmgKnockBackStrong), (eDamageUp, DmgUp), (eDamageGrab, Pull)]),
        ([DmgUp, DmgUpStrong], [(eDamageKnockBack, DmgKnockBack), (eDamageKnockBackStrong, DmgKnockBackStrong), (eDamageGrab, Pull)]),
        ([DmgUp], [(eDamageNatk, DmgAir), (eDamageAir, DmgAir), (eDamageUp, DmgUp)]),
        ([DmgUpStrong], [(eDamageDownAtk, DmgDown)]),
        ([DmgAir], [.. heavy, pauses, (eDamageNatk, DmgAir), (eDamageAir, DmgAir)]),
        ([Down, DmgDown], [.. heavy, .. ends, (eDamageDownAtk, DmgDown)]),

        ([Up], [.. hits, stuns]),
        ([Fear], hits),
        ([BossCam], [goesOn, (eDead, Dead)]),
    ]);

    public static eMobFsm Find(eMobFsm state, eInputType input) =>
        (uint)input < (uint)eInputType.Max ? answers[(int)state, (int)input] : Refuse;

    static eMobFsm[,] Make((eMobFsm[] States, Row[] Rows)[] rules)
    {
        var table = new eMobFsm[(int)eMobFsm.Max, (int)eInputType.Max];
        for (var state = 0; state < table.GetLength(0); state++)
            for (var input = 0; input < table.GetLength(1); input++)
                table[state, input] = Refuse;
        foreach (var (states, rows) in rules)
            foreach (var state in states)
                foreach (var (input, answer) in rows)
                    table[(int)state, (int)input] = answer;
        return table;
    }
}
