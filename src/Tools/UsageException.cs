namespace Tools;

/// <summary>A command that was asked for something it can't do. Its message is all that the caller sees.</summary>
sealed class UsageException(string message) : Exception(message);
