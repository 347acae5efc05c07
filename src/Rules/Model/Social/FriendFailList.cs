namespace Rules.Model;

/// <summary>A player for whom a request about friends failed, and the name of the result that says why.</summary>
public sealed class FriendFailList(string nickName, string errorCode)
{
    public string nickName = nickName;
    public string errorCode = errorCode;
}
