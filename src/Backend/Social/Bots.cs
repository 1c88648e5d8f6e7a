namespace Studio.Backend;

/// <summary>The bots. Their names, avatars and levels are authored.</summary>
internal sealed class Bots(IConfiguration configuration)
{
    public IReadOnlyDictionary<long, Profile> All { get; } =
        ServiceData.ReadNumbered<Authored>(configuration, "bots.json", bot => bot.Id).ToDictionary(bot => bot.Key, bot => bot.Value.ToProfile());

    /// <summary>A bot as defined in the file.</summary>
    internal sealed record Authored(long Id, string Name, string Avatar, int Level)
    {
        public Profile ToProfile() => new(Id, Name, Profile.CannedAvatar(Avatar), Level) { Country = Profile.BotCountry, Meta = $"{{\"XpLevel\":{Level}}}" };
    }
}
