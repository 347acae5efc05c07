using Rules.Tables;

namespace Tools.Bench.Tables;

/// <summary>The loops that somebody would write who has only these ten tables.</summary>
static class ByHand
{
    public static void Read(byte[][] files)
    {
        Read(files[0], r => new MonsterStatusInfo
        {
            m_uID = r.ReadUInt32(), m_iAttack = r.ReadInt32(), m_iDefence = r.ReadInt32(), m_iHealth = r.ReadInt32(),
        });
        Read(files[1], r => new ZarnMonsterInfo
        {
            m_uID = r.ReadUInt32(), m_uGroupID = r.ReadUInt32(), m_eMapType = r.ReadEnum<ThemeMapType>(),
            m_uMonsterResourceTIDRef = r.ReadUInt32(),
            m_fDelay = r.ReadSingle(), m_iSpawnAni = r.ReadInt32(),
        });
        Read(files[2], r => new SkillGrowthInfo
        {
            m_uID = r.ReadUInt32(), m_uSkillTIDRef = r.ReadUInt32(), m_iSkillLv = r.ReadInt32(),
            m_iConsumeSkillPoint = r.ReadInt32(),
            m_fAddDamage = r.ReadSingle(), m_uActiveOptionTIDRef1 = r.ReadUInt32(),
            m_uActiveOptionTIDRef2 = r.ReadUInt32(), m_uNextSkillTIDRef = r.ReadUInt32(),
        });
        Read(files[3], r => new ItemRuneSlotInfo
        {
            m_uID = r.ReadUInt32(), m_uGroupID = r.ReadUInt32(), m_eSlotType = r.ReadEnum<RuneEquipSlot>(),
            m_iSlotSequence = r.ReadInt32(),
        });
        Read(files[4], r => new FollowerPromotionInfo
        {
            m_uID = r.ReadUInt32(), m_uGroupID = r.ReadUInt32(), m_eGrade = r.ReadEnum<GradeType>(),
            m_uSoulStoneTIDRef = r.ReadUInt32(),
            m_iPromotionSoulStone = r.ReadInt32(), m_iPromotionGold = r.ReadInt32(),
        });
        Read(files[5], r => new GuildAttendanceInfo
        {
            m_uID = r.ReadUInt32(), m_iHeadcount = r.ReadInt32(), m_iRewardGold = r.ReadInt32(),
            m_iRewardGuildCoin = r.ReadInt32(), m_iRewardGuildContribute = r.ReadInt32(),
        });
        Read(files[6], r => new PackageProductInfo
        {
            m_uID = r.ReadUInt32(), m_uGroupID = r.ReadUInt32(), m_ePurchaseItemType = r.ReadEnum<PurchaseItemType>(),
            m_uPurchaseID = r.ReadUInt32(), m_iPurchaseValue = r.ReadInt32(),
        });
        Read(files[7], r => new PossessionAwakeInfo
        {
            m_uID = r.ReadUInt32(), m_uGroupID = r.ReadUInt32(), m_iStep = r.ReadInt32(), m_fChance = r.ReadSingle(),
            m_uAwakeStorageTIDRef = r.ReadUInt32(),
            m_iAwakeValue = r.ReadInt32(), m_iAwakeGold = r.ReadInt32(), m_eAwakeOption = r.ReadEnum<StatusType>(),
            m_fAwakeOptionValue = r.ReadSingle(),
            m_fIncreaseTime = r.ReadSingle(), m_uOptionTypeStringTID = r.ReadUInt32(), m_szTextureName = r.ReadString(),
            m_szAwakeIconImage = r.ReadString(), m_szAwakeIconImagePopup = r.ReadString(),
        });
        Read(files[8], r => new ScenarioRewardInfo
        {
            m_uID = r.ReadUInt32(), m_uStorageTIDRef1 = r.ReadUInt32(), m_iValue1 = r.ReadInt32(),
            m_uStorageTIDRef2 = r.ReadUInt32(), m_iValue2 = r.ReadInt32(),
        });
        Read(files[9], r => new ItemOptionInfo
        {
            m_uID = r.ReadUInt32(), m_uGroupID = r.ReadUInt32(), m_eOption = r.ReadEnum<OptionType>(),
            m_uStringTIDRef = r.ReadUInt32(), m_iOptionChance = r.ReadInt32(),
            m_iOptionGradeChance5th = r.ReadInt32(), m_iOptionGradeChance4th = r.ReadInt32(),
            m_iOptionGradeChance3rd = r.ReadInt32(),
            m_iOptionGradeChance2nd = r.ReadInt32(), m_iOptionGradeChance1st = r.ReadInt32(),
            m_fOption5thMin = r.ReadSingle(), m_fOption5thMax = r.ReadSingle(), m_fOption4thMin = r.ReadSingle(),
            m_fOption4thMax = r.ReadSingle(),
            m_fOption3rdMin = r.ReadSingle(), m_fOption3rdMax = r.ReadSingle(), m_fOption2ndMin = r.ReadSingle(),
            m_fOption2ndMax = r.ReadSingle(),
            m_fOption1stMin = r.ReadSingle(), m_fOption1stMax = r.ReadSingle(),
        });
    }

    static void Read<T>(byte[] file, Func<TableReader, T> read) where T : BaseStandardContext
    {
        var rows = new Dictionary<uint, T>();
        var reader = new TableReader(file);
        while (!reader.IsAtEnd)
        {
            var row = read(reader);
            rows.Add(row.m_uID, row);
        }
    }
}
