namespace Studio.Backend;

/// <summary>The authored rules of teams.</summary>
/// <param name="MaxMembers">So many players can be in a team.</param>
/// <param name="Emblems">The emblems that a team can have, by the names of their pictures.</param>
/// <param name="Requests">The kinds of help that members can ask for.</param>
/// <param name="Seeds">The teams that are always there.</param>
internal sealed record TeamSettings(int MaxMembers, string[] Emblems, Dictionary<string, HelpRules> Requests, TeamSeed[] Seeds)
{
    public static TeamSettings Read(IConfiguration configuration) => ServiceData.Read<TeamSettings>(configuration, "teams.json");
}
