/*
 * Checks and stores what a player enters for a new team or a changed one. Create and Edit check
 * the name and the emblem before they return a deed, so a bad entry is refused without touching
 * the database. Checks that need stored data run in the callback, on the connection passed to it.
 * Both end with Tell, which answers with the team as it is after the change.
 */
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

// Creating and editing teams.
internal sealed partial class TeamActions
{
    private const int MinNameLength = 4;
    private const int MaxNameLength = 36;

    private SocialDeed Create(SocialCall call)
    {
        string name = CheckName(call.Body.Text("TeamName"));
        string emblem = CheckEmblem(call);
        return SocialDeed.Change(connection =>
        {
            if (teams.FindMember(connection, call.PlayerId) is not null)
            {
                throw new RefusedException(ErrorCodes.SecondTeam);
            }

            // The id is needed before the record is complete, because Tag may put it into the
            // name.
            long id = teams.Add(connection);
            var team = new TeamRecord(id, Tag(connection, name, id), emblem, LanguageOf(connection, call.PlayerId), ReadLevel(call), ReadPolicy(call));
            teams.Save(connection, team);
            Join(connection, call, team, call.PlayerId, TeamRole.Leader);
            return Tell(connection, call);
        });
    }

    private SocialDeed Edit(SocialCall call)
    {
        string name = CheckName(call.Body.Text("TeamName"));
        string emblem = CheckEmblem(call);
        return SocialDeed.Change(connection =>
        {
            var team = RequireRight(connection, call, TeamRole.Leader);

            // Games send the name with each change, without the tag.
            if (name != team.PlainName)
            {
                if (call.IsRecent(team.RenamedOn, social.SecondsBetweenNames))
                {
                    throw new RefusedException(ErrorCodes.TeamNameTooFrequent);
                }

                team = team with { Name = Tag(connection, name, team.TeamId), RenamedOn = call.Now };
            }

            // The copy keeps the stored language and, without a renaming, the stored name with its
            // tag.
            teams.Save(connection, team with { Emblem = emblem, MinLevel = ReadLevel(call), JoinPolicy = ReadPolicy(call) });
            TellOthers(connection, call, team.TeamId);
            return Tell(connection, call);
        });
    }

    /// <summary>Checks a team's name by the same rules as the names of players.</summary>
    private string CheckName(string name)
    {
        name = NameSigns.Clean(name);
        // The length is that of the cleaned name, without a tag: 4 and 36 characters pass, 3 and
        // 37 don't.
        return name.Length switch
        {
            < MinNameLength => throw new RefusedException(ErrorCodes.TeamNameTooShort),
            > MaxNameLength => throw new RefusedException(ErrorCodes.TeamNameTooLong),
            _ when words.IsFoul(name) => throw new RefusedException(ErrorCodes.TeamNameNotAllowed),
            _ => name,
        };
    }

    private string CheckEmblem(SocialCall call) =>
        call.Body.Text("Emblem") is var emblem && settings.Emblems.Contains(emblem) ? emblem : throw new RefusedException(ErrorCodes.BadEmblem);

    private static int ReadLevel(SocialCall call) => Math.Clamp(call.Body.Int("MinLevel"), 0, Profile.MaxLevel);

    /// <summary>
    /// Values other than 1 count as open, so 7 is stored as 0.
    /// </summary>
    private static int ReadPolicy(SocialCall call) =>
        call.Body.Int("JoinPolicy") == TeamRecord.ApprovalPolicy ? TeamRecord.ApprovalPolicy : TeamRecord.OpenPolicy;

    /// <summary>Adds a tag to the name if another team has the same one.</summary>
    private string Tag(SqliteConnection connection, string name, long teamId) => teams.IsTaken(connection, name, teamId) ? $"{name}#{teamId}" : name;
}
