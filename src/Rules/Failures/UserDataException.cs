namespace Rules.Failures;

/// <summary>Failures of the player's data as the server sent it.</summary>
public static class UserDataException
{
    public sealed class UserDataInitializeFailed() : BaseClientException("Failed to initialize user data from server");

    public sealed class HeroDataNotFound(long idx) : BaseClientException($"Hero Data (idx : {idx}) was not found");

    public sealed class CreatureDataNotFound(long idx)
        : BaseClientException($"Creature Data (idx : {idx}) was not found from current hero");
}
