using System.Collections.Concurrent;
using System.Diagnostics;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Json;
using Rules.Model;

namespace Playthrough.Tests;

/// <summary>
/// A second player. A process holds one game, so his runs in another, where it goes on at a player's pace while
/// he has nothing to do. What he is told to do is done over there: a lambda takes along the texts, numbers and
/// enumerations of the variables that it uses, and nothing else; no field of the test.
/// </summary>
sealed class OtherPerson : IDisposable
{
    public const string Option = "--other-person";

    sealed record Order(int Method, Dictionary<string, JsonElement> Variables);

    sealed record Answer(string? Failure, JsonElement Value);

    readonly string name;
    readonly Person? neighbour;
    readonly Process process;
    Task<string?>? answer;

    /// <param name="neighbour">The player in this process; his game goes on while the other one is waited for.</param>
    public OtherPerson(string name, LocalServer server, string home, Person? neighbour)
    {
        this.name = name;
        this.neighbour = neighbour;
        process = Process.Start(new ProcessStartInfo("dotnet", [typeof(OtherPerson).Assembly.Location, Option, name, server.Address, home])
        {
            RedirectStandardInput = true, RedirectStandardOutput = true,
        })!;
        Do(Journey.Arrive);
    }

    /// <summary>Waits until it is done, and fails if it fails.</summary>
    public void Do(Action<Person> deed)
    {
        Begin(deed);
        Finish();
    }

    /// <summary>What he finds in his game.</summary>
    public T Ask<T>(Func<Person, T> question)
    {
        Send(question);
        return Receive().Deserialize<T>(Values)!;
    }

    /// <summary>He does it while the test goes on, until <see cref="Finish"/>.</summary>
    public void Begin(Action<Person> deed) => Send(deed);

    public void Finish() => Receive();

    /// <summary>His game ends without a word to anybody.</summary>
    public void Die()
    {
        process.Kill();
        process.WaitForExit();
    }

    public void Dispose() => Die();

    static JsonSerializerOptions Values { get; } = new() { IncludeFields = true };

    static IEnumerable<FieldInfo> VariablesOf(Type closure) => closure.GetFields(BindingFlags.Instance | BindingFlags.Public)
        .Where(field => field.FieldType.IsPrimitive || field.FieldType.IsEnum || field.FieldType == typeof(string));

    void Send(Delegate deed)
    {
        var closure = deed.Target;
        var fields = closure == null ? [] : VariablesOf(closure.GetType());
        var variables = fields.ToDictionary(
            field => field.Name, field => JsonSerializer.SerializeToElement(field.GetValue(closure)));
        process.StandardInput.WriteLine(JsonSerializer.Serialize(new Order(deed.Method.MetadataToken, variables)));
        answer = process.StandardOutput.ReadLineAsync();
    }

    JsonElement Receive()
    {
        while (!answer!.Wait(neighbour == null ? 100 : 0))
            neighbour?.Step(atPace: true);
        var line = answer.Result ?? throw new InvalidOperationException($"the game of {name} has ended");
        var (failure, value) = JsonSerializer.Deserialize<Answer>(line)!;
        Assert.True(failure == null, $"{name}: {failure}");
        return value;
    }

    /// <summary>The other process. It ends with its input.</summary>
    public static int Serve(string[] arguments)
    {
        var orders = new BlockingCollection<string>();
        var answers = Console.Out;
        Console.SetOut(Console.Error);
        new Thread(Listen) { IsBackground = true }.Start();

        var person = new Person(arguments[0], arguments[1], arguments[2], SystemLanguage.English);
        while (true)
            if (orders.TryTake(out var order))
                answers.WriteLine(JsonSerializer.Serialize(Obey(JsonSerializer.Deserialize<Order>(order)!, person)));
            else
                person.Step(atPace: true);

        void Listen()
        {
            while (Console.ReadLine() is { } line)
                orders.Add(line);
            Environment.Exit(0);
        }
    }

    static Answer Obey(Order order, Person person)
    {
        var method = typeof(OtherPerson).Module.ResolveMethod(order.Method)!;
        var closure = method.IsStatic ? null : RuntimeHelpers.GetUninitializedObject(method.DeclaringType!);
        foreach (var field in closure == null ? [] : VariablesOf(closure.GetType()))
            field.SetValue(closure, order.Variables[field.Name].Deserialize(field.FieldType));
        try
        {
            return new(null, JsonSerializer.SerializeToElement(method.Invoke(closure, [person]), Values));
        }
        catch (TargetInvocationException e)
        {
            return new($"{e.InnerException}\n{person.TellScreen()}", JsonSerializer.SerializeToElement(0));
        }
    }
}
