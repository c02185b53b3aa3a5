/*
 * Guards the layering of the program at two levels. For projects, it reads the references in each
 * project file and compares them with a list of permitted ones. For namespaces inside the client
 * assembly, it uses reflection: Used collects the types in a type's signatures, Touched adds those
 * named by the instructions in method bodies, and Parts takes arrays and generics apart. A type
 * from the rest of the client that turns up in a shared one fails the test, with both names in the
 * message.
 */
using System.Reflection;
using System.Reflection.Emit;
using System.Xml.Linq;

namespace Kestrune.Client.Tests;

/// <summary>Checks that projects and folders use each other in one direction only.</summary>
public sealed class ArchitectureTests
{
    private const string Client = "Kestrune.Client.";
    private static readonly string[] Shared = [Client + "Common", Client + "Util"];

    /// <summary>
    /// The first name is the project and the rest are what it may refer to. The list is an upper
    /// limit: a project may use fewer, and Wire, with none listed, may use none.
    /// </summary>
    [Theory]
    [InlineData("Wire")]
    [InlineData("Stage", "Content")]
    [InlineData("Client", "Stage", "Wire")]
    [InlineData("Embedding", "Client")]
    [InlineData("LocalServer", "Content", "Wire")]
    [InlineData("Desktop", "Client", "LocalServer")]
    public void A_room_knows_only_those_below_it(string room, params string[] below)
    {
        var project = XDocument.Load(Path.Combine(Repository.Root, "src", room, room + ".csproj"));
        // Backslashes are turned round because they don't separate folders on every platform;
        // "..\Wire\Wire.csproj" must give "Wire" everywhere.
        var known = project
            .Descendants("ProjectReference")
            .Select(r => Path.GetFileNameWithoutExtension(((string)r.Attribute("Include")!).Replace('\\', '/')));
        Assert.All(known, name => Assert.Contains(name, below));
    }

    [Fact]
    public void The_shared_library_knows_no_class_of_the_host()
    {
        var uses = typeof(CometTrail)
            .Assembly.GetTypes()
            .Where(IsShared)
            .SelectMany(type => Used(type).Where(IsHost).Select(host => $"{Outermost(type).Name} uses {host.Name}"))
            .Distinct()
            .Order();
        Assert.Empty(uses);
    }

    private static bool IsShared(Type type) => Shared.Any(s => IsIn(type, s));

    private static bool IsHost(Type type) =>
        type.Namespace?.StartsWith(Client, StringComparison.Ordinal) == true && !IsShared(type);

    /// <summary>
    /// The added dot keeps out namespaces that merely begin alike: "Common.X" lies in "Common", but
    /// "Commons" does not.
    /// </summary>
    private static bool IsIn(Type type, string space) =>
        type.Namespace == space || type.Namespace?.StartsWith(space + ".", StringComparison.Ordinal) == true;

    private static Type Outermost(Type type) => type.DeclaringType is { } outer ? Outermost(outer) : type;

    /// <summary>Every type that a type inherits from, names in its members or touches in their code.</summary>
    private static IEnumerable<Type> Used(Type type)
    {
        // DeclaredOnly leaves out inherited members; the base type itself is listed below instead.
        const BindingFlags all =
            BindingFlags.Public
            | BindingFlags.NonPublic
            | BindingFlags.Instance
            | BindingFlags.Static
            | BindingFlags.DeclaredOnly;
        IEnumerable<Type?> used =
        [
            type.BaseType,
            .. type.GetInterfaces(),
            .. type.GetFields(all).Select(f => f.FieldType),
        ];
        foreach (var method in type.GetMethods(all).Cast<MethodBase>().Concat(type.GetConstructors(all)))
            used = used.Append((method as MethodInfo)?.ReturnType)
                .Concat(method.GetParameters().Select(p => p.ParameterType))
                .Concat(Touched(method));
        return used.OfType<Type>().SelectMany(Parts).Distinct();
    }

    /// <summary>
    /// Unwraps recursively: List&lt;Foo[]&gt; gives Foo and the list type, so a host class can't
    /// hide inside an array or a type argument.
    /// </summary>
    private static IEnumerable<Type> Parts(Type type) =>
        type.HasElementType ? Parts(type.GetElementType()!)
        : type.IsGenericType ? type.GetGenericArguments().SelectMany(Parts).Append(type)
        : [type];

    private static IEnumerable<Type?> Touched(MethodBase method)
    {
        // Abstract methods have no body and count as empty code.
        var code = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        // Tokens in generic code may refer to type parameters, which can't be resolved without
        // these arguments.
        var typeArguments = method.DeclaringType!.IsGenericType ? method.DeclaringType.GetGenericArguments() : null;
        var methodArguments = method.IsGenericMethod ? method.GetGenericArguments() : null;
        // Instructions differ in length, so the loop has no fixed step. One wrong length would
        // make everything after it be read from the wrong place.
        for (var at = 0; at < code.Length; )
        {
            // The byte 0xfe announces a two-byte instruction: fe 01 is looked up as 0xfe01, any
            // other byte by itself.
            var operation = code[at] == 0xfe ? Operations[0xfe00 | code[at + 1]] : Operations[code[at]];
            at += operation.Size;
            if (
                operation.OperandType
                is OperandType.InlineMethod
                    or OperandType.InlineField
                    or OperandType.InlineType
                    or OperandType.InlineTok
            )
            {
                var member = method.Module.ResolveMember(
                    BitConverter.ToInt32(code, at),
                    typeArguments,
                    methodArguments
                );
                // A type counts as itself, a method or field as the type that declares it.
                yield return member as Type ?? member?.DeclaringType;
            }
            at += LengthOf(operation.OperandType, code, at);
        }
    }

    /// <summary>
    /// Gives the bytes an operand takes up. A switch holds a count and then four bytes for each
    /// target, so three targets take 4 + 4 * 3 = 16. The default covers tokens, ordinary branches
    /// and other four-byte operands.
    /// </summary>
    private static int LengthOf(OperandType operand, byte[] code, int at) =>
        operand switch
        {
            OperandType.InlineNone => 0,
            OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
            OperandType.InlineVar => 2,
            OperandType.InlineI8 or OperandType.InlineR => 8,
            OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, at),
            _ => 4,
        };

    private static readonly Dictionary<int, OpCode> Operations = typeof(OpCodes)
        .GetFields(BindingFlags.Public | BindingFlags.Static)
        .Select(f => (OpCode)f.GetValue(null)!)
        .ToDictionary(o => o.Value & 0xffff);
}
