/*
 * Follows and unfollows players, claims rewards for newcomers, and links a profile to a user of
 * another network. Each action first reads values from the request, then returns a change that
 * does the checks and updates needing the database. Following and claiming answer with the
 * player's own data, while connecting answers with the profiles involved and a list of friends.
 */
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Actions about players whom someone follows, or knows from other networks.</summary>
internal sealed partial class PlayerActions
{
    private const int MinSecretLength = 32;
    /// <summary>
    /// Checked before a follow is added: with 999 followed, one more is accepted, and with 1000 the
    /// request is refused.
    /// </summary>
    private const int MaxFollowed = 1000;

    private SocialDeed UpdateFollowing(SocialCall call)
    {
        long other = call.Body.Number("FollowingPid");
        return SocialDeed.Change(connection =>
        {
            if (!call.Body.Flag("IsFollowing"))
            {
                // Removing comes before the checks below, so players can still unfollow someone
                // whose profile is deleted.
                follows.Remove(connection, call.PlayerId, other);
            }
            else if (other == call.PlayerId || profiles.FindAll(connection, [other]) is not [{ IsDeleted: false }]
                || follows.FindFollowed(connection, call.PlayerId).Count >= MaxFollowed)
            {
                throw new RefusedException(ErrorCodes.UnreadableRequest);
            }
            else if (follows.Add(connection, call.PlayerId, other) && call.Body.Flag("SendPushNotif") && !matches.IsBlocked(connection, call.PlayerId, other))
            {
                // Reached only if the follow is new, because Add returns false for a repeated one;
                // repeating the request doesn't notify again.
                call.Afterwards(() => notifications.Send(new("follower", other, call.PlayerId)));
            }

            return TellPlayer(connection, call);
        });
    }

    /// <summary>The ids are sent as a comma-separated text.</summary>
    private SocialDeed ClaimNewcomers(SocialCall call)
    {
        // Text that isn't a number becomes 0, so "12,x,15" gives 12, 0 and 15. Entries beyond
        // MaxProfiles are ignored.
        var newcomers = call.Body.Text("ClaimedPids").Split(',').Select(id => long.TryParse(id, out long number) ? number : 0).Take(MaxProfiles).ToList();
        return SocialDeed.Change(connection =>
        {
            // Claim also matches the player's id, so naming someone else's newcomer changes
            // nothing.
            newcomers.ForEach(newcomer => attributions.Claim(connection, call.PlayerId, newcomer));
            return TellPlayer(connection, call);
        });
    }

    /// <summary>
    /// Connects the profile with a user of another network. The user is identified by a token that only their device knows. If the user is already
    /// connected with another profile, they must confirm the replacement.
    /// </summary>
    private SocialDeed Connect(SocialCall call)
    {
        var full = call.Body.Parts("Facebook").FirstOrDefault();
        var body = full ?? call.Body.Parts("FacebookLimited").FirstOrDefault() ?? throw new RefusedException(ErrorCodes.UnreadableRequest);
        string token = body.Text("AuthToken");
        if (token.Length < MinSecretLength)
        {
            throw new RefusedException(ErrorCodes.InvalidSession);
        }

        var user = new NetworkUser(
            call.PlayerId, body.Number("FacebookUserId"), Cut(body.Text("FirstName")), Cut(body.Text("LastName")), Cut(body.Text("Email")), Cut(body.Text("ImageUrl")));
        return SocialDeed.Change(connection =>
        {
            long known = networkUsers.FindPlayer(connection, token);
            // A connected player can repeat this with the same token, which updates the stored
            // user, but not with a different one.
            if (known != call.PlayerId && networkUsers.Find(connection, call.PlayerId) is not null)
            {
                throw new RefusedException(ErrorCodes.AlreadyConnected);
            }

            // Stays null if the token is new or already belongs to this player, so nothing needs
            // confirming.
            var existing = known > 0 && known != call.PlayerId ? profiles.Find(connection, known)?.ToJson(call.Body.Number("AppId")) : null;
            if (existing is not null && full?.Flag("Confirm") == false)
            {
                // Nothing has been stored yet, so the token stays with the other profile.
                return new() { ["RequiresConfirm"] = true, ["ExistingProfile"] = existing };
            }

            // Must precede FindFriends, which finds nobody for a player who isn't connected.
            networkUsers.Connect(connection, token, user);
            return new()
            {
                ["RequiresConfirm"] = false,
                ["ExistingProfile"] = existing,
                ["NewProfile"] = DescribePlayer(connection, call),
                ["FBMe"] = user.ToJson(),
                ["NewFriends"] = ToList(FindFriends(connection, call), call),
            };
        });
    }

    private IEnumerable<Profile> FindFriends(SqliteConnection connection, SocialCall call)
    {
        var known = follows.FindFollowed(connection, call.PlayerId).Concat(matches.FindRecentOpponents(connection, call.PlayerId));
        // The limit applies before deleted profiles are dropped, so fewer may be returned.
        var friends = profiles.FindAll(connection, networkUsers.FindFriends(connection, call.PlayerId, known, MaxProfiles));
        return matches.Show(connection, call, friends.Where(profile => !profile.IsDeleted));
    }

    /// <summary>
    /// Overlong text becomes empty instead of being shortened.
    /// </summary>
    private static string Cut(string text) => text.Length > MaxProfiles ? "" : text;
}
