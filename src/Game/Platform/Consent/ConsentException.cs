using System.Globalization;

namespace Studio.Game;

/// <summary>Thrown if the player couldn't be asked for consent.</summary>
public sealed class ConsentException(int code, string message) : Exception(string.Create(CultureInfo.InvariantCulture, $"{code}: {message}"));
