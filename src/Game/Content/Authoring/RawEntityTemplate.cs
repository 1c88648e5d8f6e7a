/*
 * Reads one authored JSON file and keeps its text, checksum and parsed data together. Load first
 * has FindMistake parse the text strictly, and only then builds the object. Failures to read or
 * parse don't reach the caller as exceptions: they are logged, added to the problems if a
 * collection was passed, and answered with null.
 */
using System.Text.Json;

namespace Studio.Game;

/// <summary>One authored file of a template, as it was written.</summary>
public sealed class RawEntityTemplate
{
    private static readonly Logger _log = Logger.For<RawEntityTemplate>();
    /// <summary>
    /// Makes the parser throw when an object has the same key twice. Otherwise one of the two
    /// values would be lost without notice.
    /// </summary>
    private static readonly JsonDocumentOptions _strict = new() { AllowDuplicateProperties = false };

    /// <summary>The file's full path.</summary>
    public required string FileName { get; init; }

    public required string SourceText { get; init; }

    /// <summary>
    /// The MD5 of the decoded text rather than of the file's bytes, so a byte order mark makes no
    /// difference.
    /// </summary>
    public required string FileCheckSum { get; init; }

    public required Dictionary<string, object?> Data { get; init; }

    /// <summary>Reads a file. One that holds no JSON object is logged and gives null.</summary>
    public static RawEntityTemplate? Load(string fileName, ICollection<ContentProblem>? problems = null)
    {
        try
        {
            string text = File.ReadAllText(fileName);
            // The pattern matches only if a mistake was returned; null means that the text is
            // fine.
            if (FindMistake(text) is var (line, mistake))
            {
                _log.Error($"{fileName} didn't contain a dictionary, might be invalid JSON");
                problems?.Add(new ContentProblem(fileName, line, "CONTENT001", mistake));
                return null;
            }

            // FindMistake has made sure that the text is a JSON object, which is why the result of
            // ReadObject is taken as not null.
            return new RawEntityTemplate
            {
                FileName = fileName,
                SourceText = text,
                FileCheckSum = HashUtils.CreateMD5(text),
                Data = Json.ReadObject(text)!,
            };
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _log.Error($"Caught exception parsing {fileName} {e.Message}");
            problems?.Add(new ContentProblem(fileName, 1, "CONTENT001", e.Message));
            return null;
        }
    }

    private static (int Line, string Text)? FindMistake(string text)
    {
        try
        {
            using var document = JsonDocument.Parse(text, _strict);
            return document.RootElement.ValueKind == JsonValueKind.Object ? null : (1, "A template is a JSON object");
        }
        catch (JsonException e)
        {
            return ((int)(e.LineNumber ?? 0) + 1, e.Message);
        }
    }
}
