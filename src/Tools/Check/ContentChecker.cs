using System.Reflection;
using Engine.Assets.Templates;
using Engine.Core;
using Engine.UI;
using Rules.Failures;
using Rules.Tables;
using Server;
using Tools.Compile.Tables;

namespace Tools.Check;

/// <summary>Holds all content against the rules that stand beside the code which relies on them.</summary>
sealed class ContentChecker(Project project, ContentReport report)
{
    // With the class of components or tables that each is for, if it is for one.
    static readonly (Type? Subject, MethodInfo Method)[] rules =
    [
        .. from assembly in new[] { typeof(World).Assembly, typeof(BaseTemplate).Assembly, Project.Game, typeof(GameServer).Assembly }
           from type in assembly.GetTypes()
           from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
           where method.IsDefined(typeof(ContentRuleAttribute))
           select (method.GetParameters() is [var subject, _] ? subject.ParameterType : null, method),
    ];

    readonly HashSet<(Type, string)> lost = [];
    Unheard? unheard;

    public void Run()
    {
        var isCompiled = report.Breaches.Count == 0;
        project.Open();
        var hasTables = ReadTables(); // trees name rows
        var pierced = new Pierced(report);
        unheard = new(report);
        foreach (var path in Content.NamesOf(typeof(GameObject)).Distinct().Order(StringComparer.Ordinal))
            if (Content.FindFile(path + ".xml") != null)
                Check(new StrictTemplate(path));
            else if (Content.Load<GameObject>(path) is { } model)
            {
                Check(model, new(path + ".glb", 1));
                if (Content.FindFile(path + ".body") != null)
                    pierced.Check(path, model);
            }
        foreach (var (subject, rule) in rules)
            if (subject == null)
                Apply(rule);
        CodeNames.Check(project, report);
        if (hasTables)
            CheckTables(isCompiled);
    }

    /// <summary>A rule may also throw the mistake that keeps it from looking further.</summary>
    void Apply(MethodInfo rule, params object?[] subject)
    {
        try
        {
            rule.Invoke(null, [.. subject, report]);
        }
        catch (TargetInvocationException e) when (e.InnerException is ContentException mistake)
        {
            report.Add(mistake);
        }
    }

    /// <summary>False if there are none, or those from before a mistake in a source; then they are empty.</summary>
    bool ReadTables()
    {
        VezTemplateManager.CreateTemplate();
        if (report.Breaches.Any(breach => breach.StartsWith(TableSet.Folder, StringComparison.Ordinal))
            || !Directory.Exists(Path.Combine(project.Output, TableSet.Folder)))
            return false;
        try
        {
            VezTemplateManager.ReadAll();
            return true;
        }
        catch (Exception e) when (e is InvalidDataException or BaseClientException)
        {
            report.Add(new Place(TableSet.Folder, 1), $"the game can't read its tables: {e.Message}");
            VezTemplateManager.CreateTemplate();
            return false;
        }
    }

    void CheckTables(bool isCompiled)
    {
        var places = new TablePlaces(project);
        report.PlaceOf = places.Of;
        foreach (var (place, fault) in new Supply(places.Tables).FindFaults())
            report.Add(place, fault);
        if (isCompiled)
            foreach (var (place, fault) in new Unmade(project, places.Tables).FindAll())
                report.Add(place, fault);
        foreach (var (subject, rule) in rules)
            if (subject?.IsSubclassOf(typeof(BaseTemplate)) == true)
            {
                var table = TableSet.Tables.First(subject.IsInstanceOfType).GetTemplateType();
                report.Place = places.Of(table);
                Apply(rule, VezTemplateManager.GetTemplate(table));
            }
    }

    void Check(GameObject model, Place place)
    {
        foreach (var component in model.GetAllBelow<Component>(inactive: true))
            Check(component, place);
    }

    void Check(Component component, Place place)
    {
        report.Place = place;
        unheard!.Check(component);
        foreach (var (type, rule) in rules)
            if (type != null && type.IsInstanceOfType(component))
                Apply(rule, component);
    }

    void Check(StrictTemplate tree)
    {
        foreach (var mistake in tree.Mistakes)
            report.Add(mistake);
        // A cell is finished by the trees that use it, and a broken tree would only be blamed for what follows from that.
        if (tree.IsPart || tree.Mistakes.Any())
            return;
        foreach (var (component, node) in tree.Components)
        {
            // A cell may have been given its words.
            var words = component is Text ? node.Find(nameof(Text.Words)) : null;
            Check(component, words?.Place ?? node.UsedAt);
        }
        foreach (var (type, property, place) in tree.FindLost())
            if (lost.Add((type, property)))
                report.Add(place, $"copies of a {type.Name} lose its {property}: mark the field behind it with [Content]");
    }
}
