namespace Tools.Bench;

static class BenchCommand
{
    public static int Run(string[] arguments)
    {
        var all = typeof(IBench).Assembly.GetTypes()
            .Where(t => t.IsClass && t.IsAssignableTo(typeof(IBench)))
            .Select(t => (IBench)Activator.CreateInstance(t)!)
            .OrderBy(b => b.Name).ToList();
        var wanted = arguments is [var name] ? all.FindAll(b => b.Name == name) : all;
        if (wanted.Count == 0)
            throw new UsageException($"there is no bench {arguments[0]}{Nearest.Hint(arguments[0], all.Select(b => b.Name))}");
        var isOver = false;
        foreach (var bench in wanted)
            foreach (var row in bench.Rows)
            {
                var (value, shown) = row.Measure();
                var isTooMuch = value > row.AtMost;
                isOver |= isTooMuch;
                var limit = double.IsFinite(row.AtMost) ? $", at most {row.AtMost}" : "";
                Console.WriteLine($"{bench.Name}: {row.Name,-54} {shown}{limit}{(isTooMuch ? "   <- too much" : "")}");
            }
        return isOver ? 1 : 0;
    }
}
