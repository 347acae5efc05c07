namespace Rules.Model;

/// <summary>A product that gives its rewards one after another.</summary>
public sealed class SubscriptionProduct(OvrinCommon.SubscriptionProduct record) : BaseNetData
{
    const int AfterADay = 1, AtLevel = 2, AtMasterLevel = 3, AfterSeconds = 4;

    /// <summary>What tells that the next reward is due; -1 for none.</summary>
    internal int TimerActionIdx = ModelTimer.None;

    public uint ShopProductTemplateId = record.ShopProductTemplateId;

    /// <summary>The group of rows that say what it gives.</summary>
    public uint SpecialProductTemplateGId = record.SpecialProductTemplateGId;
    public bool ProductsImmediately = record.ProductsImmediately;
    public bool WhetherToRecvProducts = record.WhetherToRecvProducts;

    /// <summary>1 and 4: after so many seconds; 2: at a hero's level; 3: at a master level.</summary>
    public int AcquisitionCondition = record.AcquisitionCondition;

    /// <summary>The level, or the seconds that are left.</summary>
    public double AcquisitionConditionValue = record.AcquisitionConditionValue;

    /// <summary>The row that comes next.</summary>
    public int ShouldReceiveTemplateId = record.ShouldReceiveTemplateId;

    public bool IsTimed => AcquisitionCondition is AfterADay or AfterSeconds;

    /// <summary>The next reward can be taken.</summary>
    public bool GetAcquisitionCondition(HeroData hero) => AcquisitionCondition switch
    {
        AfterADay or AfterSeconds => AcquisitionConditionValue <= 0,
        AtLevel => AcquisitionConditionValue <= hero.level,
        AtMasterLevel => AcquisitionConditionValue <= hero.Account.MasterLevel,
        _ => false,
    };
}
