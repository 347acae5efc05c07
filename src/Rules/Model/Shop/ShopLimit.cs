namespace Rules.Model;

/// <summary>How much more of a product can be bought.</summary>
public sealed class ShopLimit(OvrinCommon.ShopLimit record) : BaseNetData
{
    public int TemplateID = record.TemplateID;
    public int LimitCount = record.LimitCount;
    public int BuyCount = record.BuyCount;

    /// <summary>Seconds until the count begins anew, as received.</summary>
    public double remainingTimeSec = record.RemainingTimeSec;
}
