using System.Text.Json;

namespace Studio.Backend;

/// <summary>The players who are always there. Their names, faces and levels are authored.</summary>
internal sealed class Bots(IConfiguration configuration)
{
    private static readonly JsonSerializerOptions _options = new(JsonSerializerDefaults.Web);

    public IReadOnlyDictionary<long, Profile> All { get; } =
        JsonSerializer.Deserialize<List<Authored>>(ServiceData.Read(configuration, "bots.json"), _options)!.ToDictionary(bot => bot.Id, bot => bot.ToProfile());

    private sealed record Authored(long Id, string Name, string Avatar, int Level)
    {
        public Profile ToProfile() => new(Id, Name, Profile.CannedAvatar(Avatar), Level) { Country = Profile.BotCountry, Meta = $"{{\"XpLevel\":{Level}}}" };
    }
}
