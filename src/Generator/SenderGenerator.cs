/*
 * Generates the other half of the partial class GameProxy at compile time. Initialize finds the
 * class declaration by its name and hands its symbol to Write, whose text becomes GameProxy.g.cs.
 * That text uses m_listHandler and Keep without declaring them, so the handwritten part of
 * GameProxy has to provide both.
 */
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Generator;

/// <summary>
/// Writes the senders of the event bus: for each virtual operation of EventMessage, one of GameProxy with the same
/// parameters that calls it on every listener. So an event stands in the code once.
/// </summary>
[Generator]
public sealed class SenderGenerator : IIncrementalGenerator
{
    const string Events = "EventMessage";

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        // Only the bare class name is matched, whatever the namespace. Each matching declaration
        // yields one output under the same file name, and Roslyn refuses a repeated name, so
        // EventMessage must be declared once and not be split into partial parts. The step returns
        // plain text, so an edit that leaves the text equal causes no new output.
        var senders = context.SyntaxProvider.CreateSyntaxProvider(
            static (node, _) => node is ClassDeclarationSyntax { Identifier.ValueText: Events },
            static (found, _) => Write((INamedTypeSymbol)found.SemanticModel.GetDeclaredSymbol(found.Node)!));
        context.RegisterSourceOutput(senders, static (output, text) => output.AddSource("GameProxy.g.cs", text));
    }

    /// <summary>
    /// In the generated senders a listener that throws doesn't keep the later ones from being
    /// called; what Keep has retained is thrown after the loop. Count is read again on each turn,
    /// so listeners appended during an event are reached too.
    /// </summary>
    static string Write(INamedTypeSymbol events)
    {
        var text = new StringBuilder($$"""
            #nullable enable
            namespace {{events.ContainingNamespace}};

            partial class GameProxy
            {

            """);
        // GetMembers gives only what the class itself declares, and IsVirtual leaves out overrides
        // and abstract methods.
        foreach (var handler in events.GetMembers().OfType<IMethodSymbol>().Where(m => m.IsVirtual))
        {
            // The attribute's first argument renames the sender only; the listener is still called
            // by the handler's own name.
            var name = handler.GetAttributes().FirstOrDefault(a => a.AttributeClass?.Name == "SenderAttribute")
                ?.ConstructorArguments[0].Value ?? handler.Name;
            var parameters = string.Join(", ",
                handler.Parameters.Select(p => $"{p.Type.ToDisplayString(Full)} {p.Name}"));
            var values = string.Join(", ", handler.Parameters.Select(p => p.Name));
            text.Append($$"""
                    /// <summary>Tells every listener: {{handler.Name}}.</summary>
                    public void {{name}}({{parameters}})
                    {
                        global::System.Runtime.ExceptionServices.ExceptionDispatchInfo? failure = null;
                        for (var i = 0; i < m_listHandler.Count; i++)
                            if (m_listHandler[i] is var listener && listener)
                                try
                                {
                                    listener.{{handler.Name}}({{values}});
                                }
                                catch (global::System.Exception e)
                                {
                                    failure = Keep(failure, e);
                                }
                        failure?.Throw();
                    }


                """);
        }
        return text.Append("}\n").ToString();
    }

    /// <summary>
    /// The generated file has no usings, so types need their full global:: names. The added option
    /// keeps the ? of nullable references, which the default format drops.
    /// </summary>
    static readonly SymbolDisplayFormat Full = SymbolDisplayFormat.FullyQualifiedFormat
        .AddMiscellaneousOptions(SymbolDisplayMiscellaneousOptions.IncludeNullableReferenceTypeModifier);
}
