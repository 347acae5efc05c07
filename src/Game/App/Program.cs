using System.Globalization;
using Engine.Core;
using Game.DevTools;
using Rules.Model;

namespace Game.App;

static class Program
{
    const string Usage = "Game [--service HOST:PORT] [--content DIR] [--went-back TIME|never] [--log] [--frames]";

    static int Main(string[] arguments)
    {
        var folder = CompiledContent.Find();
        string? service = null;
        string? copied = null;
        var tellsFrames = false;
        Log.Shown = Severity.Warning;
        for (var i = 0; i < arguments.Length; i++)
            switch (arguments[i..])
            {
                case ["--service", var address, ..]: service = address; i++; break;
                case ["--content", var path, ..]: folder = path; i++; break;
                case ["--went-back", var value, ..]: copied = value; i++; break;
                case ["--log", ..]: Log.Shown = Severity.Info; break;
                case ["--frames", ..]: tellsFrames = true; break;
                default: return Fail(Usage);
            }
        if (folder == null)
            return Fail("there is no content yet; \"./tool content\" makes it");
        Client client;
        try
        {
            client = new(folder, service);
        }
        catch (FileNotFoundException e)
        {
            return Fail(e.Message);
        }
        catch (UnauthorizedAccessException e)
        {
            return Fail($"{e.Message} Does it belong to another user? This gives it back: sudo chown -R $USER {UserFolder.Root}");
        }
        using (client)
        {
            if (copied != null) // the server found the heroes damaged, and took their copy from then
                VezDataManager.TellSoon(DateTime.TryParse(copied, CultureInfo.InvariantCulture, out var time)
                    ? LocalizeSetting.GetTextFormat(ConstString.WENT_BACK_TO_COPY, $"{time:yyyy-MM-dd HH:mm}")
                    : LocalizeSetting.GetText(ConstString.HEROES_LOST));
            if (tellsFrames)
                new GameObject(nameof(FrameWatch)).Add<FrameWatch>();
            client.Window!.Run();
        }
        return 0;
    }

    static int Fail(string reason)
    {
        Log.Tell(Console.Error, reason);
        return 1;
    }
}
