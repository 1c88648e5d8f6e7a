using System.Text.Json;

namespace Studio.Game;

/// <summary>One authored file of a template, as it was written.</summary>
public sealed class RawEntityTemplate
{
    private static readonly Logger _log = Logger.For<RawEntityTemplate>();

    // The game's own reader lets the last of two equal keys win; here the first would be lost without a word.
    private static readonly JsonDocumentOptions _strict = new() { AllowDuplicateProperties = false };

    /// <summary>The file's full path.</summary>
    public required string FileName { get; init; }

    public required string SourceText { get; init; }

    public required string FileCheckSum { get; init; }

    /// <summary>Read anew each time: a compile goes on with the text.</summary>
    public Dictionary<string, object?> Data => Json.ReadObject(SourceText)!;

    /// <summary>The template's name; null when the file gives none.</summary>
    public required string? Name { get; init; }

    /// <summary>Reads a file. One that holds no JSON object is logged and gives null.</summary>
    public static RawEntityTemplate? Load(string fileName) => Load(fileName, out _);

    /// <inheritdoc cref="Load(string)"/>
    public static RawEntityTemplate? Load(string fileName, out ContentProblem? problem)
    {
        string text = "";
        try
        {
            text = File.ReadAllText(fileName);
            using var document = JsonDocument.Parse(text, _strict);
            var root = document.RootElement;
            if (root.ValueKind == JsonValueKind.Object)
            {
                bool isNamed = root.TryGetProperty(ContentSet.EntityTemplateIdKey, out var name) && name.ValueKind == JsonValueKind.String;
                problem = null;
                return new RawEntityTemplate
                {
                    FileName = fileName,
                    SourceText = text,
                    FileCheckSum = HashUtils.CreateMD5(text),
                    Name = isNamed ? name.GetString() : null,
                };
            }

            problem = new ContentProblem(fileName, 1, "Json", "A template is a JSON object");
        }
        catch (JsonException e)
        {
            // Only a key that stands there twice comes without its line.
            int line = e.LineNumber is { } number ? (int)number + 1 : SourceLines.FindDuplicateKey(text);
            problem = new ContentProblem(fileName, line, "Json", e.Message.Split(" LineNumber:")[0]);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _log.Error($"Caught exception parsing {fileName} {e.Message}");
            problem = new ContentProblem(fileName, 1, "File", e.Message);
            return null;
        }

        _log.Error($"{fileName} didn't contain a dictionary, might be invalid JSON");
        return null;
    }
}
