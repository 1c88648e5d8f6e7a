namespace Studio.Backend;

/// <summary>The authored rules of teams.</summary>
/// <param name="MaxMembers">The maximum number of members in a team.</param>
/// <param name="Emblems">The emblems that teams can choose, by the names of their pictures.</param>
/// <param name="Requests">The kinds of help for which members can ask.</param>
/// <param name="Seeds">The teams of bots that always exist.</param>
internal sealed record TeamSettings(int MaxMembers, string[] Emblems, Dictionary<string, HelpRules> Requests, TeamSeed[] Seeds)
{
    public static TeamSettings Read(IConfiguration configuration) => ServiceData.Read<TeamSettings>(configuration, "teams.json");
}
