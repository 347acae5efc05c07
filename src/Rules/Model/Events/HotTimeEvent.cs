using OvrinCommon;
using Rules.Tables;

namespace Rules.Model;

/// <summary>
/// Hours in which a kind of play gives more. Two of the same play and bonus are the same for whoever shows them.
/// </summary>
public sealed class HotTimeEvent : BaseNetData, IEquatable<HotTimeEvent>
{
    const uint TitleText = 218999999, MessageText = 219000000;

    static readonly string[] icons =
        ["", "EXP", "Gold", "HellPoint", "UpgradeStone", "HonorPoint", "Bless", "ArmorBox", "Costume", "Sale"];

    readonly double startsAt, endsAt;
    internal int TimerStartIdx = ModelTimer.None, TimerEndIdx = ModelTimer.None;

    internal HotTimeEvent(OvrinCommon.HotTimeEvent record)
    {
        ContentType = record.EventType;
        BuffType = record.BuffType;
        Rate = record.Rate;
        startsAt = Time.RealNow + record.StartRemainSec;
        endsAt = Time.RealNow + record.EventRemainSec;
    }

    public HOT_TIME_EVENT_CONTENT ContentType { get; }

    public HOT_TIME_EVENT_BUFF BuffType { get; }

    /// <summary>In percent; 100 is as much as ever. Of a lower price it is what is taken off.</summary>
    public float Rate { get; }

    public double RemainToStart => startsAt - Time.RealNow;

    public double RemainToEnd => endsAt - Time.RealNow;

    /// <summary>Seconds from its beginning to its end.</summary>
    public double TotalHotTime => endsAt - startsAt;

    public bool IsActive => RemainToStart <= 0 && RemainToEnd > 0;

    public string ToolTipTitle => TemplateExtension.GetText(TitleText + 2 * (uint)BuffType);

    public string ToolTipMessage => TemplateExtension.GetTextFormat(MessageText + 2 * (uint)BuffType,
        BuffType == HOT_TIME_EVENT_BUFF.ReduceEquipEnchantCost ? -Math.Clamp(Rate, 0, 100) : Rate - 100);

    public string BuffIconPath => "UI/UI_Icon/UI_Buff_" + icons.ElementAtOrDefault((int)BuffType);

    public bool Equals(HotTimeEvent? other) =>
        other != null && (ContentType, BuffType) == (other.ContentType, other.BuffType);

    public override bool Equals(object? obj) => Equals(obj as HotTimeEvent);

    public override int GetHashCode() => HashCode.Combine(ContentType, BuffType);

    public override string ToString() =>
        $"{GetType().FullName} : {ContentType} ({BuffType} {Rate}%) "
        + $"starts in {RemainToStart} seconds and ends in {RemainToEnd} seconds.";
}
