/*
 * Finds record fields that the game reads but never sets, by scanning the IL of an assembly. The
 * constructor goes through all methods with a body, FindCalls decodes the methods that each one
 * refers to, and Note turns calls of record properties into entries in the two sets _read and
 * _written. FindReadOnly then walks from one record to all records reachable through its fields
 * and returns the difference. The scan is static: a setter call counts even if it never runs.
 */
using System.Collections;
using System.Reflection;
using System.Reflection.Emit;
using Google.Protobuf;
using Google.Protobuf.Collections;

namespace Studio.Game.Tests;

/// <summary>Analyses the game's compiled code to find out which record fields are read, and which are written.</summary>
internal sealed class WrittenFields
{
    /// <summary>
    /// DeclaredOnly keeps inherited methods out, which are scanned with the type that declares
    /// them. Non-public ones are needed for private methods and lambdas.
    /// </summary>
    private const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Dictionary<short, OpCode> _codes = typeof(OpCodes).GetFields()
        .Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    /// <summary>Generated methods, which access every field of a record.</summary>
    private static readonly HashSet<string> _generated =
        [".ctor", ".cctor", "Clone", "Equals", "GetHashCode", "MergeFrom", "WriteTo", "CalculateSize", "InternalMergeFrom", "InternalWriteTo"];

    private static readonly HashSet<string> _adding = ["Add", "AddRange", "set_Item", "Insert", "AddOrIncrement", "MergeIn", "TryAdd"];

    private readonly HashSet<(Type Record, string Field)> _read = [];
    private readonly HashSet<(Type Record, string Field)> _written = [];

    /// <param name="others">Classes to ignore, because they only correct existing values, or because players never reach them.</param>
    public WrittenFields(Assembly code, params string[] others)
    {
        // The name is cut down to the outermost class: "A.B.Player+Nested" becomes "Player".
        // Ignoring a class therefore also ignores its nested types, where the bodies of its
        // lambdas and async methods are.
        foreach (var type in code.GetTypes().Where(type => !Array.Exists(others, other => type.FullName!.Split('.')[^1].Split('+')[0] == other)))
        {
            foreach (var method in type.GetMethods(Declared).Concat<MethodBase>(type.GetConstructors(Declared)))
            {
                // Explicit interface methods have long names, such as
                // "Google.Protobuf.IBufferMessage.InternalMergeFrom", so only the part after
                // "Message." is compared. Abstract methods have no body and are skipped.
                if (!(typeof(IMessage).IsAssignableFrom(type) && _generated.Contains(method.Name.Split("Message.")[^1])) && method.GetMethodBody() is { } body)
                {
                    Note((method as MethodInfo)?.ReturnType ?? typeof(void), [.. FindCalls(method, body.GetILAsByteArray()!)]);
                }
            }
        }
    }

    /// <summary>Returns the fields that are read but never written, in a record and all records inside it.</summary>
    public IEnumerable<string> FindReadOnly(Type record)
    {
        var found = new HashSet<Type>();
        Reach(record, found);
        return found.SelectMany(type => GetFields(type)
            .Where(field => _read.Contains((type, field.Name)) && !_written.Contains((type, field.Name)))
            .Select(field => $"{type.Name}.{field.Name}"));
    }

    /// <summary>Returns the stored fields. Records also have other properties.</summary>
    private static IEnumerable<PropertyInfo> GetFields(Type record) => record.GetProperties(BindingFlags.Instance | BindingFlags.Public)
        .Where(property => record.GetField(property.Name + "FieldNumber") is not null);

    private static bool IsCollection(Type type) => type != typeof(string) && type.IsGenericType && typeof(IEnumerable).IsAssignableFrom(type);

    private static bool IsRecordList(Type type) =>
        type.IsGenericType && (type.GetGenericTypeDefinition() == typeof(RepeatedField<>) || type.GetGenericTypeDefinition() == typeof(MapField<,>));

    private static void Reach(Type record, HashSet<Type> found)
    {
        // Add returns false for a known record, which ends the recursion when records contain each
        // other.
        if (found.Add(record))
        {
            var types = GetFields(record).Select(field => field.PropertyType);
            // Lists and maps are replaced by their type arguments, so that the records inside them
            // are followed too. Simple types drop out.
            foreach (var type in types.SelectMany(type => IsCollection(type) ? type.GetGenericArguments() : [type]).Where(type => typeof(IMessage).IsAssignableFrom(type)))
            {
                Reach(type, found);
            }
        }
    }

    /// <summary>A collection counts as written if the method that reads the property also adds to a collection, or passes one on.</summary>
    private void Note(Type returned, List<MethodBase> calls)
    {
        // This applies to the method as a whole. If it reads two collections and adds to one, both
        // count as written, so a missing write can go unnoticed, but a real one is less likely to
        // be reported as missing.
        bool adds = IsRecordList(returned) || calls.Exists(call => _adding.Contains(call.Name) || Array.Exists(call.GetParameters(), parameter => IsRecordList(parameter.ParameterType)));
        foreach (var call in calls.Where(call => call is { IsSpecialName: true, DeclaringType: { } type } && typeof(IMessage).IsAssignableFrom(type)))
        {
            // Cuts off "get_" or "set_". Other special methods, such as constructors and
            // operators, also get here, but match neither prefix below.
            var field = (call.DeclaringType!, call.Name[4..]);
            if (call.Name.StartsWith("set_", StringComparison.Ordinal))
            {
                _written.Add(field);
            }
            else if (call.Name.StartsWith("get_", StringComparison.Ordinal))
            {
                _read.Add(field);
                // Reading a single nested record doesn't count as writing it, since the fields
                // inside it are tracked on their own.
                if (adds && IsCollection(((MethodInfo)call).ReturnType))
                {
                    _written.Add(field);
                }
            }
        }
    }

    private static IEnumerable<MethodBase> FindCalls(MethodBase method, byte[] code)
    {
        // Tokens in generic code can refer to type parameters, which can't be resolved without
        // these arguments.
        var ofType = method.DeclaringType!.IsGenericType ? method.DeclaringType.GetGenericArguments() : null;
        var ofMethod = method.IsGenericMethod ? method.GetGenericArguments() : null;
        for (int i = 0; i < code.Length;)
        {
            short value = code[i++];
            // Two-byte codes start with 0xFE. For example, FE 01 becomes 0xFE01, which is -511 as
            // a short, the same form as the keys of _codes.
            var operation = _codes[value == 0xFE ? (short)((value << 8) | code[i++]) : value];
            // This operand type covers not only calls but also constructors and methods that are
            // turned into delegates.
            if (operation.OperandType == OperandType.InlineMethod && method.Module.ResolveMethod(BitConverter.ToInt32(code, i), ofType, ofMethod) is { } called)
            {
                yield return called;
            }

            // The operand must be skipped exactly, or its bytes would be read as instructions. A
            // switch holds a count and then that many 4-byte targets, so three targets take 4 + 12
            // = 16 bytes. The default covers tokens, 32-bit numbers and long branches.
            i += operation.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + (4 * BitConverter.ToInt32(code, i)),
                _ => 4,
            };
        }
    }
}
