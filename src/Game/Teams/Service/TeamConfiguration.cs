/*
 * Turns the service's raw settings into team sizes and a table of request limits, where each entry
 * is parsed by TeamRequestConfiguration.
 */
namespace Studio.Game;

/// <summary>The rules for teams, as configured by the service.</summary>
public sealed class TeamConfiguration
{
    private static readonly Logger _log = Logger.For<TeamConfiguration>();

    public bool AllowNewbieTeams { get; private init; }

    public int MaxTeamSizeDefault { get; private init; }

    public int NewbieTeamSize { get; private init; }

    /// <summary>The limits for each type of request.</summary>
    public Dictionary<string, TeamRequestConfiguration> RequestConfigurations { get; } = [];

    /// <summary>
    /// The service's keys say "Guild" where the properties say "Team", so renaming a property must
    /// leave its key as it is.
    /// </summary>
    public static TeamConfiguration Parse(Dictionary<string, object?> raw)
    {
        var configuration = new TeamConfiguration
        {
            AllowNewbieTeams = raw.SafeGetBool("AllowNewbieGuilds"),
            MaxTeamSizeDefault = raw.SafeGetInt("MaxGuildSizeDefault"),
            NewbieTeamSize = raw.SafeGetInt("NewbieGuildSize"),
        };
        // Without this section the loop has nothing to read, and the table stays empty instead of
        // null.
        foreach (var (type, value) in raw.SafeGetDict("TeamRequestConfiguration") ?? [])
        {
            if (value is Dictionary<string, object?> limits)
            {
                configuration.RequestConfigurations[type] = TeamRequestConfiguration.Parse(type, limits);
            }
            else
            {
                // One malformed entry is logged and left out, and the remaining types are still
                // read.
                _log.Error($"Failed to parse request type {type} was not an object");
            }
        }

        return configuration;
    }
}
