/*
 * Turns the name of a component class into the beginnings of a template. Run adds the game's types
 * to the known names, finds the class among them and hands it to a new TemplateWriter. The text
 * goes to the console, or with a second argument into a new file below the sources.
 */
using Engine.Assets.Templates;

namespace Tools.Scaffold;

/// <summary>Begins the template of a screen from its class, so that nobody has to look up what there is to wire.</summary>
static class ScaffoldCommand
{
    const string Usage = "./tool scaffold CLASS [PATH], "
        + "for example ./tool scaffold ConfirmMessagePopupUI UI/MessagePopup/Panel(ConfirmMessage)";

    public static int Run(string[] arguments)
    {
        if (arguments is not ([_] or [_, _]))
            throw new UsageException(Usage);
        TypeNames.Add(Project.Game);
        var type = TypeNames.Find(arguments[0])
            ?? throw new UsageException($"there is no component {arguments[0]}{Nearest.Hint(arguments[0], TypeNames.All)}");
        var text = new TemplateWriter().Write(type);
        if (arguments is [_])
        {
            Console.Write(text);
            return 0;
        }
        var file = Path.Combine(Project.Here.Sources, arguments[1] + ".xml");
        // Checked before the folder is made, so a refusal leaves the disk as it was and no
        // finished template is overwritten.
        if (File.Exists(file))
            throw new UsageException($"content/{arguments[1]}.xml is there already");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
        Console.WriteLine($"content/{arguments[1]}.xml; ./tool view \"{arguments[1]}\" shows it");
        return 0;
    }
}
