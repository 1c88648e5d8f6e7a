/*
 * Walks the IL bytes of a method, instruction by instruction, and resolves the token of each one
 * that takes a method operand. A method without a body, such as an abstract one, yields nothing.
 */
using System.Reflection;
using System.Reflection.Emit;

namespace Studio.Game.Tests;

/// <summary>Finds the methods that a compiled method calls. Lambdas and local functions count as called where their delegate is created.</summary>
internal static class MethodCalls
{
    private static readonly Dictionary<short, OpCode> _codes = typeof(OpCodes).GetFields()
        .Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    public static IEnumerable<MethodBase> Of(MethodBase method)
    {
        byte[] code = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        for (int at = 0; at < code.Length;)
        {
            // Two-byte codes start with 0xFE and are keyed as a negative short: FE 06 gives -506.
            var operation = code[at] == 0xFE ? _codes[(short)(0xFE00 | code[at + 1])] : _codes[code[at]];
            at += operation.Size;
            if (operation.OperandType == OperandType.InlineMethod)
            {
                yield return method.Module.ResolveMethod(
                    BitConverter.ToInt32(code, at), method.DeclaringType?.GetGenericArguments(), method.IsGenericMethod ? method.GetGenericArguments() : null)!;
            }

            // Skips the operand; a wrong size would misread all that follows. A switch with 3
            // targets takes 4 + 12 = 16 bytes.
            at += operation.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + (4 * BitConverter.ToInt32(code, at)),
                _ => 4,
            };
        }
    }
}
