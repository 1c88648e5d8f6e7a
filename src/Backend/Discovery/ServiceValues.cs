using System.Text;
using System.Text.Json;
using Studio.Game;

namespace Studio.Backend;

/// <summary>Finds single values that the services would take, and players would get wrong: numbers below 0, and names of pictures and texts that the game lacks.</summary>
internal static class ServiceValues
{
    private static readonly Lazy<HashSet<string>> _texts = new(() =>
    [
        .. Directory.EnumerateFiles(ServiceData.Locate(Path.Combine("content", "Texts", "en-US")), "*.txt")
            .SelectMany(File.ReadLines).Select(line => line.Split('=')[0]),
    ]);

    public static List<(int Line, string Text)> Check(string text)
    {
        var mistakes = new List<(int, string)>();
        byte[] bytes = Encoding.UTF8.GetBytes(text);
        var reader = new Utf8JsonReader(bytes);
        string name = "";
        while (reader.Read())
        {
            string? mistake = null;
            if (reader.TokenType == JsonTokenType.PropertyName)
            {
                name = reader.GetString()!;
            }
            else if (reader.TokenType == JsonTokenType.Number)
            {
                mistake = reader.ValueSpan[0] == '-' ? $"{name} can't be below 0" : null;
            }
            else if (reader.TokenType == JsonTokenType.String)
            {
                mistake = FindMistake(name, reader.GetString()!);
            }

            if (mistake is not null)
            {
                mistakes.Add((SourceLines.At(bytes, reader.TokenStartIndex), mistake));
            }
        }

        return mistakes;
    }

    private static string? FindMistake(string name, string value) => name switch
    {
        "chest" => FindPicture("icons", "chest-" + value),
        "avatar" => FindPicture("avatars", value),
        "HudIconPrefab" => FindPicture("icons", value),
        "FullNameKey" or "ShortNameKey" or "RulesShortKey" when !_texts.Value.Contains(value) => $"The game has no text {value}",
        _ => null,
    };

    private static string? FindPicture(string folder, string picture) =>
        File.Exists(Path.Combine(ServiceData.Locate(Path.Combine("assets", folder)), picture + ".webp")) ? null : $"The assets have no picture {folder}/{picture}";
}
