using System.Globalization;
using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Lets a developer enter a whole number.</summary>
internal static class NumberEntry
{
    /// <summary>Returns null if the input is invalid.</summary>
    public static async Task<T?> Ask<T>() where T : struct, IBinaryInteger<T>
    {
        var entry = await FullScreenKeyboardDialog.Display("", InputKind.Integer);
        return T.TryParse(entry.TextEntry, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : null;
    }
}
