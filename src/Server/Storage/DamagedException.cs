namespace Server.Storage;

/// <summary>
/// What the disk holds is not what was written. The message says what, in words for whoever runs the server.
/// </summary>
sealed class DamagedException(string message) : Exception(message);
