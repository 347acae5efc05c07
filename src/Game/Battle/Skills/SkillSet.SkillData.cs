using Engine.Core;
using Game.App;
using Rules.Fight;
using Rules.Tables;

namespace Game.Battle;

partial class SkillSet
{
    /// <summary>
    /// A skill and the links that may follow it, which share one cool-down. Its lists go by
    /// <see cref="SkillSequence"/>.
    /// </summary>
    public sealed class SkillData
    {
        public const int Links = 3;

        public delegate void OnChange(ActiveSlotType eSkillSlot, float fCoolTimeRatio, float fCoolTime);

        /// <summary>
        /// The ids of a hero's three chains are those of the levels that it has reached; all others are skills.
        /// </summary>
        public SkillData(GameObject goOwner, uint uiSkillID, ActiveSlotType eSlot, uint uiNextSkillID1, uint uiNextSkillID2,
            PCSkillSet ePcSkillSet)
        {
            var growth = Tables.SkillGrowth;
            var isGrown = eSlot is >= ActiveSlotType.SKILL_1ST and <= ActiveSlotType.SKILL_3RD && uiNextSkillID1 != 0;
            ReadOnlySpan<uint> given = [0, uiSkillID, uiNextSkillID1, uiNextSkillID2];
            for (var i = 1; i <= Links; i++)
                arrSkillID[i] = isGrown && given[i] != 0 ? growth.FindSkillTID(given[i]) : given[i];
            if (RowOf(SkillID) is not { } first)
                return;
            eSkillType = first.m_eSkillType;
            SkillSlot = eSlot;
            ApplyCoolTime(first.m_fCoolTime, Math.Max(0, first.m_fCoolTime - first.m_fPreCoolTime));
            for (var i = 1; i <= Links; i++)
            {
                if (RowOf(arrSkillID[i]) is not { } row)
                    continue;
                (arrSkillDmgPer[i], arrSkillCoolTime[i]) = SkillPower.Of(row, isGrown ? given[i] : 0);
                arrPcSkillSet[i] = ePcSkillSet + i - 1;
            }
            if (first.m_uTermsOptionTIDRef != 0)
                VezTermsOptionManager.Instance.RegisterTermsOption(SkillTermsOption = new(first.m_uTermsOptionTIDRef, goOwner));
        }

        public event OnChange? DEventChangeSkillData;

        public uint[] arrSkillID { get; } = new uint[Links + 1];
        public float[] arrSkillCoolTime { get; } = new float[Links + 1];
        public float[] arrSkillDmgPer { get; } = new float[Links + 1];
        public PCSkillSet[] arrPcSkillSet { get; } = new PCSkillSet[Links + 1];

        public uint SkillID => arrSkillID[1];
        public uint NextSkillID1 => arrSkillID[2];
        public uint NextSkillID2 => arrSkillID[3];
        public SkillType eSkillType { get; }
        public ActiveSlotType SkillSlot { get; }

        /// <summary>What must have happened before it is used without being asked for.</summary>
        public TermsOption? SkillTermsOption { get; }

        /// <summary>Seconds that the present cool-down takes, and has taken.</summary>
        public float CoolTime { get; private set; }

        /// <inheritdoc cref="CoolTime"/>
        public float CurTime { get; private set; }

        public bool IsReady => CoolTime <= CurTime;

        /// <summary>The share of the cool-down that is left; 1 again when it is over.</summary>
        public float CurUICoolState => IsReady ? 1 : 1 - CurTime / CoolTime;

        public void CoolDown(float fCoolTime) => ApplyCoolTime(fCoolTime, 0);

        public void ApplyCoolTime(float fTime, float fCurTime)
        {
            CoolTime = fTime;
            CurTime = fCurTime;
        }

        public void UpdateCoolTime(float fTime) => CurTime += IsReady ? 0 : fTime;

        /// <summary>Tells the screen how it stands.</summary>
        public void ApplyUptime() => DEventChangeSkillData?.Invoke(SkillSlot, CurUICoolState, CoolTime);

        public bool CheckTerms() => SkillTermsOption?.CheckTerms() ?? true;

        static SkillInfo? RowOf(uint id) => id == 0 ? null : Tables.Skill.FindContext(id);
    }
}
