/*
 * Rebuilds the statistics from known values instead of editing the text, so unknown keys
 * disappear. Clean limits the length, parses the JSON, clamps the listed figures and passes the
 * nested match statistics to CleanStatistics. An empty result makes the SQL in Profiles keep the
 * statistics stored before.
 */
using System.Text;
using System.Text.Json.Nodes;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Studio.Game;

namespace Studio.Backend;

/// <summary>
/// Cleans the statistics that a player's game sends for other players. Only plausible numbers are kept, and no lists, because they would keep
/// growing.
/// </summary>
internal static class ProfileMeta
{
    private const int MostFigure = 1_000_000_000;
    private const int MaxLength = 100_000;
    private static readonly (string Key, int Most)[] _figures = [("ProgressionScore", Profile.MaxLevel), ("Coins", MostFigure), ("XpLevel", Profile.MaxLevel)];
    private static readonly JsonParser _parser = new(JsonParser.Settings.Default.WithIgnoreUnknownFields(true));

    /// <summary>Returns an empty text if the statistics can't be read.</summary>
    public static string Clean(string meta)
    {
        // The length is checked first, so a longer text is never parsed.
        if (meta.Length > MaxLength || ServiceCall.Parse(Encoding.UTF8.GetBytes(meta)) is not { } json)
        {
            return "";
        }

        var told = new ServiceCall("", json, "");
        // A missing figure is left out, not stored as 0. Coins of 2,000,000,000 become
        // 1,000,000,000, and -5 becomes 0.
        var clean = new JsonObject(_figures.Where(figure => told.Has(figure.Key))
            .Select(figure => KeyValuePair.Create(figure.Key, (JsonNode?)JsonValue.Create(Math.Clamp(told.Number(figure.Key), 0, figure.Most)))));
        // MatchStats is JSON text inside the JSON. If it can't be read, only this key is lost.
        if (told.Text("MatchStats") is { Length: > 0 } stats && CleanStatistics(stats) is { } statistics)
        {
            clean["MatchStats"] = statistics;
        }

        return Encoding.UTF8.GetString(RawJson.Write(clean));
    }

    private static string? CleanStatistics(string json)
    {
        try
        {
            var statistics = _parser.Parse<PlayerStatistics>(json);
            foreach (var field in PlayerStatistics.Descriptor.Fields.InDeclarationOrder())
            {
                if (field.IsMap)
                {
                    field.Accessor.Clear(statistics);
                }
                else if (field.FieldType == FieldType.Int32)
                {
                    // The cast needs a single Int32 field; for a repeated one the accessor returns
                    // a list.
                    field.Accessor.SetValue(statistics, Math.Clamp((int)field.Accessor.GetValue(statistics), 0, MostFigure));
                }
            }

            // The default formatter omits empty maps, so the cleared ones leave no trace.
            return JsonFormatter.Default.Format(statistics);
        }
        catch (Exception e) when (e is InvalidProtocolBufferException or InvalidJsonException or InvalidOperationException)
        {
            return null;
        }
    }
}
