using System.Globalization;

namespace Studio.Game;

/// <summary>The player could not be asked.</summary>
public sealed class ConsentException(int code, string message) : Exception(string.Create(CultureInfo.InvariantCulture, $"{code}: {message}"));
