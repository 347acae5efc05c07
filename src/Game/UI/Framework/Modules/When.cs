using Rules.Model;
using Rules.Tables;

namespace Game.UI.Framework;

/// <summary>Moments in the words of the player's own day: the server lives in another zone.</summary>
public static class When
{
    const uint InDays = 200020138, InHours = 200020139, InMinutes = 200020140;

    /// <summary>What the player's watch shows at a moment of the server's.</summary>
    public static DateTime Here(DateTime serverTime) => serverTime.Year < 2 ? serverTime
        : DateTime.SpecifyKind(serverTime - NetworkData.ServerZone, DateTimeKind.Utc).ToLocalTime();

    /// <summary>Such as "19:00".</summary>
    public static string Clock(DateTime serverTime) => $"{Here(serverTime):HH:mm}";

    /// <summary>Such as "in 3 h": whole days from two on, then whole hours, and minutes in the last one.</summary>
    public static string In(TimeSpan left) => left switch
    {
        { TotalDays: >= 2 } => TemplateExtension.GetTextFormat(InDays, (int)left.TotalDays),
        { TotalHours: >= 1 } => TemplateExtension.GetTextFormat(InHours, (int)left.TotalHours),
        _ => TemplateExtension.GetTextFormat(InMinutes, Math.Max(1, (int)left.TotalMinutes)),
    };
}
