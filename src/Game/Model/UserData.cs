namespace Game.Model;

/// <summary>The account.</summary>
public sealed class UserData : BaseNetData
{
    /// <summary>Names the login to every server; "" before one.</summary>
    public string session_id = "";

    public long user_idx;
}
