/*
 * Keeps the player's friends by id and also hands each added profile to the profile manager.
 */
namespace Studio.Game;

public sealed class FriendManager(SocialManager social)
{
    private readonly Dictionary<long, PlayerProfile> _friends = [];

    public int FriendCount => _friends.Count;

    public void Init(InitSocialResult result) => result.Friends.ForEach(AddFriendLocal);

    public bool IsFriend(long playerId) => _friends.ContainsKey(playerId);

    public IReadOnlyDictionary<long, PlayerProfile> GetAllFriends() => _friends;

    public void AddFriendLocal(PlayerProfile profile)
    {
        // Adding a known id replaces its profile, so FriendCount stays the same.
        _friends[profile.PlayerId] = profile;
        social.Profiles.Add(profile);
    }
}
