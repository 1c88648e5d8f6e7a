using System.Reflection;

namespace Studio.Game.Tests;

/// <summary>Fails if a feature hasn't been registered everywhere that it should be.</summary>
public sealed class GameFeaturesTest
{
    /// <summary>The members that a feature can override, each with the list of the features whose member is called.</summary>
    private static readonly Dictionary<string, GameFeature[]> _places = new()
    {
        [nameof(GameFeature.Events)] = GameFeatures.Events,
        [nameof(GameFeature.Cards)] = GameFeatures.Cards,
        [nameof(GameFeature.CardItems)] = GameFeatures.Cards,
        [nameof(GameFeature.GetNews)] = GameFeatures.Cards,
        [nameof(GameFeature.ScheduleLocalNotifications)] = GameFeatures.Reminders,
        [nameof(GameFeature.AtResolution)] = GameFeatures.MatchCounts,
        [nameof(GameFeature.FindEndNote)] = GameFeatures.EndNotes,
        [nameof(GameFeature.Prizes)] = GameFeatures.Prizes,
        [nameof(GameFeature.UnsettledEvents)] = GameFeatures.Prizes,
    };

    /// <summary>Members that are called on all features, without a list that defines their order.</summary>
    private static readonly string[] _withoutOrder = [nameof(GameFeature.Gates)];

    /// <summary>Features that need no button of their own, because they only add something to another screen or dialog.</summary>
    private static readonly int[] _partsOfOthers =
    [
        KnownETs.FeatureCustomProfilePic,
        KnownETs.FeatureDailyGoals,
        KnownETs.FeatureFacebookSettingsButton,
        KnownETs.FeatureIapOffers,
        KnownETs.FeatureKeepStreak,
        KnownETs.FeatureKeepStreakRv,
        KnownETs.FeatureLTO,
        KnownETs.FeatureLeaguesBooster,
        KnownETs.FeatureLobbyCarousel,
        KnownETs.FeatureLocalization,
        KnownETs.FeatureMOTD,
        KnownETs.FeaturePlayerLevel,
        KnownETs.FeatureProgressiveIAP,
        KnownETs.FeaturePromoCodes,
        KnownETs.FeatureReRollPowerUp,
        KnownETs.FeatureSkipIts,
        KnownETs.FeatureSubscriptionSecondaryOffer,
        KnownETs.FeatureTurnRv,
        KnownETs.FeatureTurnsProgressChest,
        KnownETs.FeatureWinStreakLadder,
        KnownETs.QuietInvitesQueue,
        KnownETs.QuietInvitesSend,
    ];

    [Fact]
    public void Each_feature_is_listed_for_every_member_that_it_overrides()
    {
        var forgotten = from type in typeof(GameFeature).Assembly.GetTypes()
                        where type.IsSubclassOf(typeof(GameFeature)) && !type.IsAbstract
                        from place in NamesOf(type).Except(_withoutOrder)
                        where !_places.TryGetValue(place, out var asked) || asked.Count(feature => feature.GetType() == type) != 1
                        select $"{type.Name} has {place}, but GameFeatures doesn't list it there";
        Assert.Empty(forgotten);
    }

    /// <summary>Each feature must have a tab, card or button on the home screen, or be one more tap away.</summary>
    [Fact]
    public void Every_unlocked_feature_can_be_reached_within_two_taps_from_the_home_screen()
    {
        using var game = new StartedGame();
        game.StartAtHome(matches: 60);
        game.Run(1);
        var gates = game.Do(() => GameState.Player.GetEntityTemplatesByTag(EntityTag.Feature, includeAbstract: false).Where(gate => Feature.IsUnlocked(gate.EntityTemplateId)).ToList());
        Assert.All(GameFeatures.Cards.SelectMany(feature => feature.Gates), gate => Assert.NotNull(game.Do(() => ET.Get(gate))));
        int[] tabs = [.. game.Find<LobbyScreenView>().TabContainer.TabButtons.Select(tab => tab.Contents).OfType<BaseHomeTabContent>().Select(tab => tab.FeatureEtid)];
        int[] cards = [.. GameFeatures.Cards.SelectMany(feature => feature.Gates)];

        // A feature without a tab or card must have a button in the feature bar or on the gifts page.
        int[] buttons = [.. game.Do(() => GameState.FeatureBar!.SceneObject.GetComponentsInChildren<FeatureBarButton>(includeInactive: true)
            .Where(button => button.SceneObject.ActiveInHierarchy || !button.CanShow() || button.GetComponentInParent<GiftsHUDButton>()?.SceneObject.ActiveInHierarchy == true)
            .Select(button => button.FeatureEtid).ToList())];

        // Features that open by themselves from time to time don't need a button.
        var lost = gates.Where(gate => gate.Components is { AdTuning: null }).Select(gate => gate.EntityTemplateId)
            .Except(tabs).Except(cards).Except(buttons).Except(_partsOfOthers).Select(ET.GetName);
        Assert.True(!lost.Any(), string.Join(", ", lost));
        Assert.True(gates.Count > 40, "Hardly any feature is open");
    }

    private static IEnumerable<string> NamesOf(Type type) => type.GetMembers(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly)
        .Where(member => member is PropertyInfo or MethodInfo { IsSpecialName: false }).Select(member => member.Name);
}
