using Engine.Core;
using OvrinProtocol;
using Server.Web;

namespace Server.Reports;

/// <summary>What went wrong in games.</summary>
[Family]
static class ErrorReports
{
    const int Most = 2000;

    public static void Take(Call call, ClientErrorTxtRequest request) =>
        Log.Warning($"A game reports: {request.Msg[..Math.Min(Most, request.Msg.Length)]}");
}
