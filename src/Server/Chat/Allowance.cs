using System.Diagnostics;
using Protocol.Packets;

namespace Server.Chat;

/// <summary>
/// How much one account may say. Nobody types more; what goes beyond it is dropped, so that no listener is flooded.
/// </summary>
sealed class Allowance(int mostBytes = 2048, int mostAtOnce = 30, int perSecond = 3)
{
    readonly Lock turn = new();
    double left = mostAtOnce;
    long last = Stopwatch.GetTimestamp();

    public bool Takes(Packet packet)
    {
        lock (turn)
        {
            left = Math.Min(mostAtOnce, left + Stopwatch.GetElapsedTime(last).TotalSeconds * perSecond);
            last = Stopwatch.GetTimestamp();
            if (packet.Body.Length > mostBytes || left < 1)
                return false;
            left--;
            return true;
        }
    }
}
