namespace Rules.Failures;

/// <summary>A failure that the client can't go on from. Each kind is a class with one form of message.</summary>
public abstract class BaseClientException(string message) : Exception(message);
