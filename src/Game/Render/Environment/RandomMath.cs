using System.Security.Cryptography;

namespace Game.Render;

/// <summary>Chance for what only looks different by it. An upper limit is never reached.</summary>
public static class RandomMath
{
    public static int GetRandomInt(int max) => GetRandomInt(0, max);

    public static int GetRandomInt(int min, int max) => Random.Shared.Next(min, max);

    public static double GetRandomDouble(double max) => GetRandomDouble(0, max);

    public static double GetRandomDouble(double min, double max) => double.Lerp(min, max, Random.Shared.NextDouble());

    /// <summary>Letters that can't be foreseen, since passwords are made of them.</summary>
    public static string GetRandomString(int length, bool lowerCase) =>
        RandomNumberGenerator.GetString(lowerCase ? "abcdefghijklmnopqrstuvwxyz" : "ABCDEFGHIJKLMNOPQRSTUVWXYZ", length);

    public static string GetRandomPassword() =>
        $"{GetRandomString(4, true)}{RandomNumberGenerator.GetInt32(1000, 9999)}{GetRandomString(2, false)}";
}
