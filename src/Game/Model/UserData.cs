namespace Game.Model;

/// <summary>The account.</summary>
public sealed class UserData : BaseNetData
{
}
