using System.Diagnostics;
using Rules.Packets;

namespace Server.Chat;

/// <summary>How much one account may say. Nobody types more; what goes beyond it is dropped, so that no listener is flooded.</summary>
sealed class Allowance
{
    const int MostBytes = 2048, MostAtOnce = 30, PerSecond = 3;

    readonly Lock turn = new();
    double left = MostAtOnce;
    long last = Stopwatch.GetTimestamp();

    public bool Takes(Packet packet)
    {
        lock (turn)
        {
            left = Math.Min(MostAtOnce, left + Stopwatch.GetElapsedTime(last).TotalSeconds * PerSecond);
            last = Stopwatch.GetTimestamp();
            if (packet.Body.Length > MostBytes || left < 1)
                return false;
            left--;
            return true;
        }
    }
}
