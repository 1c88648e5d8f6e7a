using Studio.Engine;

namespace Studio.Game;

/// <summary>A player's picture and name, with league, subscription and win streak.</summary>
public sealed class PlayerProfileWidget : Component
{
    public RoundAvatar? Avatar;
    public TextLabel? NameLabel;

    /// <summary>Shows only the first part of the name if there is little space.</summary>
    public bool ShowsFirstName;

    /// <summary>Marks subscribers.</summary>
    public SceneObject? VipCrown;

    /// <summary>The frame of the player's league around the picture.</summary>
    public Picture? LeagueFrame;

    /// <summary>Shows how many matches the player has won in a row.</summary>
    public SceneObject? WinStreakContainer;

    public TextLabel? WinStreakLabel;

    /// <summary>The flame next to the number, which grows with the streak.</summary>
    public StateSwitch? WinStreakStateSwitch;

    /// <summary>One in this many bots has a subscriber's crown.</summary>
    private const int BotsPerCrown = 7;

    /// <summary>The tutorial's character is also the opponent in the practice match.</summary>
    private const string PracticeBotIcon = "fox";

    private int _showing;

    /// <summary>The player who is shown. Null for local bots.</summary>
    [TemplateField] private PlayerProfile? _profile;
    private ProfileManager? _followed;

    /// <summary>The id of the player whose new name and picture the widget adopts.</summary>
    private long _shown;

    /// <summary>Shows the player, and updates when the profile changes.</summary>
    public void SetupAsMe()
    {
        Setup(GameState.Player.Id);
        _followed!.OnMyProfileUpdated += OnMyProfileUpdated;
    }

    /// <summary>Shows the player's opponent in a match.</summary>
    public void SetupAsOpponent(string matchId)
    {
        var match = ServiceLocator.Zomper.GetMatch(matchId);
        if (match?.LocalMatch?.LocalMatchType == LocalMatchType.Practice)
        {
            SetupAsLocalBot(Loc.alize("practice_bot_name"), PracticeBotIcon);
        }
        else if (match?.LocalMatch is { OpponentName.Length: > 0 } local)
        {
            SetupAsLocalBot(local.OpponentName, local.OpponentIcon);
        }
        else
        {
            Setup(match?.OpponentId ?? -1);
        }
    }

    private void ShowName(string name) => NameLabel.SafeSetText(ShowsFirstName && name.Split(' ', '-')[0] is { Length: > 2 } first ? first : name);

    public void SetupAsLocalBot(string botName, string botAvatarIcon)
    {
        Begin();
        ShowName(botName);
        SetProfilePicture(botAvatarIcon);
    }

    /// <summary>Replaces the player's picture with one of the game's own, until the next setup.</summary>
    public void SetProfilePicture(string icon)
    {
        _showing++;
        ShowFace(face => UIUtils.LoadCannedAvatarIcon(icon, face));
    }

    public void Setup(long playerId) => Load(playerId).WrapErrors();

    /// <summary>Shows a player. Null shows an unknown player.</summary>
    public void Setup(PlayerProfile? profile)
    {
        Begin();
        if (profile is not null)
        {
            Follow(profile.PlayerId, ServiceLocator.Social.Profiles);
        }

        Render(profile);
    }

    protected override void OnDestroy()
    {
        Unfollow();
        base.OnDestroy();
    }

    /// <summary>Opens the player's profile.</summary>
    private void OnFaceClicked()
    {
        if (_profile is { } profile)
        {
            PlayerDetailsDialog.Display(profile).WrapErrors();
        }
    }

    private void Render(PlayerProfile? profile)
    {
        _profile = profile;
        profile?.ParseIfNecessary();
        ShowName(PlayerProfile.GetDisplayName(profile));
        ShowFace(face => UIUtils.LoadPlayerProfileIcon(profile, face));
        VipCrown.SafeSetActive(HasCrown(profile));
        if (GetLeague(profile) is { Length: > 0 } league)
        {
            LeagueFrame?.SceneObject.SetActive(true);
            LeagueBadges.ShowFrame(LeagueFrame, league);
        }

        if (GetWinStreak(profile) is > 0 and var streak)
        {
            WinStreakContainer.SafeSetActive(true);
            WinStreakLabel.SafeSetText(StringUtils.FormatNumber(streak));
            WinStreakStateSwitch?.SetState(GameState.Player.GetWinStreakState(streak));
        }
    }

    private async Task Load(long playerId)
    {
        Begin();
        int showing = _showing;
        var profiles = ServiceLocator.Social.Profiles;
        Follow(playerId, profiles);
        var profile = profiles.GetCachedProfile(playerId);
        if (profile is null)
        {
            // The previous player's name and picture mustn't stay visible while the profile loads.
            NameLabel.SafeSetText("");
            ShowFace(UIUtils.LoadAnonIcon);
            await profiles.LoadPlayerProfiles([playerId]);
            profile = profiles.GetCachedProfile(playerId);
        }

        if (showing == _showing && !IsDestroyed)
        {
            Render(profile);
        }
    }

    /// <summary>Clears the widget and cancels pending updates.</summary>
    private void Begin()
    {
        _showing++;
        _profile = null;
        Unfollow();
        VipCrown.SafeSetActive(false);
        LeagueFrame?.SceneObject.SetActive(false);
        WinStreakContainer.SafeSetActive(false);
    }

    private void OnMyProfileUpdated(PlayerProfile profile) => SetupAsMe();

    private void OnProfileChanged(PlayerProfile profile)
    {
        if (profile.PlayerId == _shown && !profile.IsMe)
        {
            Render(profile);
        }
    }

    private void Follow(long playerId, ProfileManager profiles)
    {
        (_shown, _followed) = (playerId, profiles);
        profiles.OnProfileChanged += OnProfileChanged;
        profiles.Renew(playerId);
    }

    private void Unfollow()
    {
        if (_followed is not null)
        {
            _followed.OnProfileChanged -= OnProfileChanged;
            _followed.OnMyProfileUpdated -= OnMyProfileUpdated;
            _followed = null;
        }
    }

    private static bool HasCrown(PlayerProfile? profile) => profile switch
    {
        null => false,
        { IsMe: true } => GameState.Player.IsSubscriptionActive || GameState.Player.GratisAccount,
        _ when GameState.Player.GetExperimentVariant("subscriptions", 0) <= 0 => false,
        { IsBot: true } => profile.PlayerId % BotsPerCrown == 0,
        _ => profile.PlayerStatistics?.IsVip == true,
    };

    private static string GetLeague(PlayerProfile? profile) =>
        profile is null || !Feature.IsUnlocked(KnownETs.FeatureLeagues) ? "" : profile.IsBot ? ServiceLocator.Leagues.GetBotLeague(profile) : profile.CurrentLeague;

    private static int GetWinStreak(PlayerProfile? profile) => profile switch
    {
        _ when profile is null || !Feature.IsUnlocked(KnownETs.FeatureKeepStreak) => 0,
        { IsBot: true } => ServiceLocator.Social.Bots.GetBotWinStreak(profile),
        { IsMe: true } => GameState.Player.PlayerStats?.CurrentWinStreak ?? 0,
        _ => profile.PlayerStatistics?.CurrentWinStreak ?? 0,
    };

    private void ShowFace(Func<SceneObject, Task<SceneObject?>> load) => Avatar?.Show(load).WrapErrors();
}
