using System.Text.Json;

namespace Studio.Game;

/// <summary>An unprocessed template file.</summary>
public sealed class RawEntityTemplate
{
    private static readonly Logger _log = Logger.For<RawEntityTemplate>();

    // The game's own JSON reader uses the last of several equal keys. Reject duplicates here, so that no value is silently lost.
    private static readonly JsonDocumentOptions _strict = new() { AllowDuplicateProperties = false };

    /// <summary>The file's full path.</summary>
    public required string FileName { get; init; }

    public required string SourceText { get; init; }

    public required string FileCheckSum { get; init; }

    /// <summary>Parsed on each access, because the compiler continues with the text.</summary>
    public Dictionary<string, object?> Data => Json.ReadObject(SourceText)!;

    /// <summary>The template's name, or null if the file doesn't contain one.</summary>
    public required string? Name { get; init; }

    /// <summary>Reads a file. Logs an error and returns null if it doesn't contain a JSON object.</summary>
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

            problem = new ContentProblem(fileName, 1, "Json", "A template must be a JSON object");
        }
        catch (JsonException e)
        {
            // Errors about duplicate keys don't include a line number.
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
