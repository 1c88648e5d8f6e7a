using System.Globalization;
using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Asks a developer for a whole number.</summary>
internal static class NumberEntry
{
    /// <summary>Gives null for anything else.</summary>
    public static async Task<T?> Ask<T>() where T : struct, IBinaryInteger<T>
    {
        var entry = await FullScreenKeyboardDialog.Display("", InputKind.Integer);
        return T.TryParse(entry.TextEntry, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : null;
    }
}
