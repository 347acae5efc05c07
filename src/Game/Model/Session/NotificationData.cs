namespace Game.Model;

/// <summary>One line of the notices in the lobby.</summary>
public sealed class NotificationData
{
}
