namespace Studio.Backend;

/// <summary>The players who are always there. Their names, faces and levels are authored.</summary>
internal sealed class Bots(IConfiguration configuration)
{
    public IReadOnlyDictionary<long, Profile> All { get; } =
        ServiceData.Read<List<Authored>>(configuration, "bots.json").ToDictionary(bot => bot.Id, bot => bot.ToProfile());

    private sealed record Authored(long Id, string Name, string Avatar, int Level)
    {
        public Profile ToProfile() => new(Id, Name, Profile.CannedAvatar(Avatar), Level) { Country = Profile.BotCountry, Meta = $"{{\"XpLevel\":{Level}}}" };
    }
}
