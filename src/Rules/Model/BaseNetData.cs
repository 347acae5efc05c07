namespace Rules.Model;

/// <summary>What the client keeps of something that a server told it.</summary>
public abstract class BaseNetData
{
}
