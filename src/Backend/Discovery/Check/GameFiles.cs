/*
 * Gives the JSON that is passed on to games a typed shape, so that a mistake in it fails while the
 * data is being read. ForGames reads the JSON as one of these records if unmapped members are
 * disallowed, drops the result, and then reads the same JSON again for the value it returns. The
 * records therefore decide what is accepted, and their default values never reach a game. Rules
 * that a type can't express are in two places: the key types look up a name with IsKnown, and
 * records with a Check method compare several of their members.
 */
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Studio.Backend;

/// <summary>Describes the files, and parts of files, that the services pass on to games unchanged. Only the build uses these records.</summary>
internal static class GameFiles
{
    /// <summary>The name of a setting or experiment in remote-config.json. Names that end in "_override" replace an ad unit.</summary>
    [JsonConverter(typeof(IGameKey.Converter<Setting>))]
    internal readonly record struct Setting(string Name) : IGameKey
    {
        /// <summary>
        /// The suffix is compared case-sensitively and the part before it isn't looked up:
        /// banner_override is accepted without being listed in Settings, but banner_Override has to
        /// be listed.
        /// </summary>
        public static bool IsKnown(string name) => ServiceValues.Settings.Contains(name) || name.EndsWith("_override", StringComparison.Ordinal);
    }

    /// <summary>A language of the game, with or without its country code.</summary>
    [JsonConverter(typeof(IGameKey.Converter<Language>))]
    internal readonly record struct Language(string Name) : IGameKey
    {
        /// <summary>
        /// A name without a country matches a listed language that has one: pt is accepted if pt-BR
        /// is listed. The added hyphen keeps p from matching pt-BR. It doesn't work the other way
        /// round, so pt-BR is unknown if only pt is listed.
        /// </summary>
        public static bool IsKnown(string name) => ServiceValues.Languages.Exists(language => language == name || language.StartsWith(name + "-", StringComparison.Ordinal));
    }

    /// <summary>Any other name that is used in the game's code or content.</summary>
    [JsonConverter(typeof(IGameKey.Converter<Key>))]
    internal readonly record struct Key(string Name) : IGameKey
    {
        /// <summary>
        /// Unlike the other two key types, this one has no rule for prefixes or suffixes, so a new
        /// name has to be in Words before it can be a key, for example in Placements or Analytics.
        /// </summary>
        public static bool IsKnown(string name) => ServiceValues.Words.Contains(name);
    }

    /// <summary>The file universal-game-config.json. Each of these can also be a setting of remote-config.json.</summary>
    internal sealed record SharedSettings(
        int UGC_IttUnlockSeconds, int UGC_IttFrequencySeconds, int UGC_RvUnlockSeconds, int UGC_BannerUnlockSeconds, int UGC_HardCurrencyStartingValue, int UGC_Powerup1Cost,
        int UGC_Powerup2Cost, int UGC_Powerup3Cost, int UGC_Powerup4Cost, string? UGC_ExtendedConfig = null);

    /// <summary>An entry of motds.json.</summary>
    internal sealed record News(
        long Id, long LiveDate, string Template, string? Header = null, string? Body = null, long ExpiresDate = 0, int Duration = 0, string? ActionType = null, string? ActionText = null,
        string? ActionUrl = null, string? ImageUrl = null, string? RewardsLabel = null, bool ShowRewardsSection = true, bool ShowPostedOn = true, bool AlwaysLive = false,
        bool RewardOnOpen = false, RequirementSet? Requirements = null, NewsGift[]? Grants = null, Dictionary<Language, NewsTexts>? Translations = null) : ICheckedRecord
    {
        /// <summary>
        /// Header and Body are needed together, so one of them alone fails unless the Template is
        /// exactly Image. Only null counts as missing; an empty text passes. Translations aren't
        /// looked at.
        /// </summary>
        public void Check() => ICheckedRecord.Require((Header is not null && Body is not null) || Template == "Image", "The news needs a Header and a Body");
    }

    /// <summary>
    /// The attributes hold the names used in the JSON, so the C# names can change freely, but the
    /// strings can't.
    /// </summary>
    internal sealed record NewsGift([property: JsonPropertyName("entity_template_id")] string Resource, [property: JsonPropertyName("amount")] int Amount);

    /// <summary>
    /// Each text is optional, so a translation can cover just some of them. Addresses such as
    /// ImageUrl have no member here and can't differ by language.
    /// </summary>
    internal sealed record NewsTexts(string? Header = null, string? Body = null, string? ActionText = null, string? RewardsLabel = null);

    /// <summary>An entry of x-promos.json.</summary>
    internal sealed record Promotion(
        long Id, long ToAppId, long StartTime, long EndTime, [property: JsonConverter(typeof(JsonText<PromotionContent>))] PromotionContent JsonPayload);

    internal sealed record PromotionContent(
        string Prefab, string ActionUrl, string SplashImage, string? TitleText = null, string? HeaderText1 = null, string? HeaderText2 = null, string? RewardPrefix = null,
        string? RewardSuffix = null, string? RewardCTA = null, string? ButtonText = null, int CooldownSeconds = 0, string[]? Countries = null, PromotionGift[]? Rewards = null);

    /// <summary>
    /// The C# names match those of NewsGift, but the JSON names differ (grantSubjectId here,
    /// entity_template_id there), so neither record can stand in for the other.
    /// </summary>
    internal sealed record PromotionGift(
        [property: JsonPropertyName("grantSubjectId")] string Resource, [property: JsonPropertyName("grantAmount")] int Amount,
        [property: JsonPropertyName("grantType")] string? Type = null, RequirementSet? Requirements = null);

    internal sealed record Ads(AdFrequency AdFrequency);

    /// <summary>
    /// Both levels of Buckets have plain strings as keys, which aren't looked up like a Key or
    /// Setting.
    /// </summary>
    internal sealed record AdFrequency(
        int MinDailyInterstitialViews, int FauxRewardedVideoCount, int[] EngagementThresholds, int[] ProgressionThresholds,
        Dictionary<string, Dictionary<string, AdPace>>? Buckets = null);

    internal sealed record AdPace(int Steps, int Interval);

    internal sealed record AdNetworks([property: JsonPropertyName("applovin")] AdPlatforms Networks);

    /// <summary>
    /// JSON names are case-sensitive by default, so Ios needs the attribute to match iOS, while
    /// Android already matches.
    /// </summary>
    internal sealed record AdPlatforms([property: JsonPropertyName("iOS")] AdPlatform Ios, AdPlatform Android);

    /// <summary>
    /// MegaRewards can be any JSON object, because its content has no record. The keys of both
    /// placement dictionaries must be known words; those of Configuration are free.
    /// </summary>
    internal sealed record AdPlatform(
        bool Enabled, string MediationKey, string? AmazonAPSAppId = null, string? IronSrcAppKey = null, JsonObject? MegaRewards = null,
        Dictionary<Key, AdPlacement[]>? Placements = null, Dictionary<Key, AdPlacement[]>? AmazonAPSPlacements = null, Dictionary<string, AdAccount>? Configuration = null);

    internal sealed record AdPlacement(
        string PlacementName, bool Enabled, string? PlacementStatsName = null, string? Size = null, string? Position = null, string? Color = null, string? Tier = null,
        string? ExperimentToSetEnabled = null);

    internal sealed record AdAccount(string ApiKey, string AppId);

    /// <summary>The file instruments.json.</summary>
    internal sealed record Instruments(Dictionary<Key, Analytics> Analytics, Switch Trace, LogRates Logs, Experiments? Experiments = null);

    /// <summary>
    /// An entry with only Enabled is read with a sample rate of 0 and all three ShouldLog switches
    /// on.
    /// </summary>
    internal sealed record Analytics(
        bool Enabled, float BaseSampleRate = 0, bool ShouldLogAdImpressions = true, bool ShouldLogInstalls = true, bool ShouldLogDAU = true,
        Dictionary<string, float>? CountryModifiers = null, string[]? CountrySamplingExclusionActions = null, AnalyticsRate[]? Samplers = null);

    internal sealed record AnalyticsRate(string Action, float Rate);

    internal sealed record Switch(bool Enabled);

    /// <summary>
    /// These rates are whole numbers, unlike the ones in Analytics: 0.5 can be read there, but is
    /// an error here.
    /// </summary>
    internal sealed record LogRates(int BaseSampleRate, int UnstructuredSampleRate, LogRate[]? Samplers = null);

    internal sealed record LogRate(string Logger, int Rate);

    internal sealed record Experiments(ExperimentRestrictions ExperimentRestrictions);

    /// <summary>
    /// The keys of ExperimentDisabledConfigs are subject to the rule of Setting, so names ending in
    /// _override are accepted, too. The keys of DeviceTiers are free.
    /// </summary>
    internal sealed record ExperimentRestrictions(Dictionary<string, DeviceTier> DeviceTiers, Dictionary<Setting, ExperimentRestriction> ExperimentDisabledConfigs);

    internal sealed record DeviceTier(
        string? AndroidMinOSVersion = null, int MinSystemMemorySize = 0, int MinGraphicsMemorySize = 0, int MinProcessorCount = 0, int MinProcessorFrequency = 0);

    internal sealed record ExperimentRestriction([property: JsonPropertyName("device_tier")] string DeviceTier);

    /// <summary>The configuration of an event in events.json.</summary>
    internal sealed record Event(EventScope Scope, EventRegistration Registration, EventScoring Scoring, EventPresentation Presentation, EventOfTeams? TeamConfig = null);

    internal sealed record EventScope(EventKind? League = null, EventKind? Global = null, EventKind? Solo = null, EventJourney? Journey = null, EventKind? RewardPass = null) : ICheckedRecord
    {
        /// <summary>
        /// Records are compared by value, so this fails only if all members are null. A Global that
        /// is an empty object is enough, because it is read as an EventKind whose Type is null. A
        /// new optional member with a null default is covered without a change here. Several types
        /// at once also pass.
        /// </summary>
        public void Check() => ICheckedRecord.Require(this != new EventScope(), "The Scope of an event must contain its type, such as Global");
    }

    internal sealed record EventKind(string? Type = null);

    internal sealed record EventJourney([property: JsonConverter(typeof(JsonText<Journey>))] Journey GenerationConfig);

    /// <summary>
    /// Registration and scoring share EventRules, so a change to that record or its Check affects
    /// both.
    /// </summary>
    internal sealed record EventRegistration([property: JsonConverter(typeof(JsonText<EventRules>))] EventRules Ruleset);

    internal sealed record EventScoring([property: JsonConverter(typeof(JsonText<EventRules>))] EventRules Ruleset, string PrimaryScoreName);

    internal sealed record EventRules(string[]? Actions = null, EventAction[]? EventActions = null, Requirement[]? Requirements = null) : ICheckedRecord
    {
        /// <summary>
        /// Either list is enough, and an empty one counts because only null is tested. Requirements
        /// alone fail.
        /// </summary>
        public void Check() => ICheckedRecord.Require(Actions is not null || EventActions is not null, "The Ruleset of an event needs Actions");
    }

    internal sealed record EventAction(string ActionType, Requirement[]? Requirements = null);

    internal sealed record EventPresentation(string? FullNameKey = null, string? ShortNameKey = null, string? RulesShortKey = null, string? HudIconPrefab = null);

    internal sealed record EventOfTeams(bool HasInterTeamLeaderboard);

    internal sealed record Journey(string SeedSource, JourneyLadder[] Levels, ReviveCost[] ReviveCosts, JourneyBosses? BossConfig = null, JourneyOverride[]? OverrideConfigs = null);

    internal sealed record JourneyBosses(long FirstEvent, int RecurSeconds, int IndexOffset);

    internal sealed record JourneyLadder(int PickChance, int NumLevels, JourneyBots[] BotDifficulties);

    /// <summary>
    /// A missing level is read as 0, so it can't be told apart from a 0 in the data.
    /// </summary>
    internal sealed record JourneyBots(string BotDifficultyEtid, int MinLevel = 0, int MaxLevel = 0);

    internal sealed record ReviveCost(int CoinCost, int MinLevelsLeft = 0, int MaxLevelsLeft = 0);

    /// <summary>
    /// Replaces only what it can hold: it has the same ladders as Journey, but no revive costs or
    /// bosses.
    /// </summary>
    internal sealed record JourneyOverride(Requirement[] Requirements, JourneyLadder[] Levels);

    /// <summary>An action of leagues.json.</summary>
    internal sealed record LeagueAction(string ScoringName, int ScoringAmount, string IconName, bool HideInActionList = false);

    /// <summary>An effect of live-ops.json.</summary>
    internal sealed record Effect(string EffectType, LeaguePoints? LeaguePointModifier = null, JsonObject? MOTD = null, RequirementSet? Requirements = null) : ICheckedRecord
    {
        /// <summary>
        /// One of the two is enough, and both together pass. EffectType isn't compared with the one
        /// that is present. MOTD can be any JSON object, as it isn't read as News.
        /// </summary>
        public void Check() => ICheckedRecord.Require(LeaguePointModifier is not null || MOTD is not null, "The effect needs a LeaguePointModifier or a MOTD");
    }

    internal sealed record LeaguePoints(float Multiplier, string[] Actions);

    /// <summary>The rewards in teams.json that team members get for helping each other.</summary>
    internal sealed record Gifts(Gift[] Grants);

    /// <summary>
    /// Uses the same JSON names as PromotionGift, but here the type has no default, and there is a
    /// duration instead of requirements.
    /// </summary>
    internal sealed record Gift(
        [property: JsonPropertyName("grantType")] string Type, [property: JsonPropertyName("grantSubjectId")] string Subject, [property: JsonPropertyName("grantAmount")] int Amount,
        [property: JsonPropertyName("expiringSeconds")] int Seconds = 0);

    /// <summary>The rules of a match format in social.json. The services read some of them, too.</summary>
    internal sealed record Format(
        string FormatName, int WinningScore, bool EnableExpiry, int ExpirySeconds, int[]? ExpiryNotifications = null, TurnTime? AmongFriends = null, bool BotsEnabled = false, bool BotsDefaulted = false,
        bool DisableELO = false);

    /// <summary>An app of rewarded.json.</summary>
    internal sealed record App(
        long AppId, long PelloMarAppId, string AppDisplayName, string AppDescription, string IconUrl, string BannerIconUrl, string AndroidClickUrl, string IOSClickUrl,
        string AndroidBundleName, string IOSBundleName, Offer[] Offers, RequirementSet? Requirements = null);

    internal sealed record Offer(
        long OfferId, string Description, int GrantAmount, long DurationSeconds, int LeastMatches = 0, bool Hidden = false, RequirementSet? Requirements = null,
        Dictionary<Language, OfferTexts>? Translations = null);

    internal sealed record OfferTexts(string Description);

    /// <summary>A gift card in rewarded.json, in the partner's format.</summary>
    internal sealed record Product(
        [property: JsonPropertyName("id")] string Id, [property: JsonPropertyName("name")] string Name, [property: JsonPropertyName("category")] string Category,
        [property: JsonPropertyName("description")] string Description, [property: JsonPropertyName("disclosure")] string Disclosure,
        [property: JsonPropertyName("currency_codes")] string[] CurrencyCodes, [property: JsonPropertyName("skus")] Prices[] Prices,
        [property: JsonPropertyName("countries")] Country[] Countries, [property: JsonPropertyName("images")] Image[] Images, Dictionary<Language, ProductTexts>? Translations = null);

    /// <summary>
    /// With decimal, a price such as 0.10 is kept exactly, which a float couldn't do.
    /// </summary>
    internal sealed record Prices([property: JsonPropertyName("min")] decimal Min, [property: JsonPropertyName("max")] decimal Max);

    internal sealed record Country([property: JsonPropertyName("abbr")] string Code);

    internal sealed record Image([property: JsonPropertyName("type")] string Type, [property: JsonPropertyName("src")] string Address);

    /// <summary>
    /// Description has no member here, so a translation of a product covers only its name and
    /// disclosure.
    /// </summary>
    internal sealed record ProductTexts([property: JsonPropertyName("name")] string Name, [property: JsonPropertyName("disclosure")] string Disclosure);

    /// <summary>
    /// A list that is missing stays null, which differs from an empty list.
    /// </summary>
    internal sealed record RequirementSet(
        Requirement[]? Visible = null, Requirement[]? Unlock = null, Requirement[]? Advance = null, Requirement[]? Skip = null, Requirement[]? Cost = null);

    /// <summary>
    /// Parts holds further requirements, so conditions can be nested to form a tree. Amount is
    /// nullable so that Check can tell a missing amount from 0.
    /// </summary>
    internal sealed record Requirement(
        [property: JsonPropertyName("requirementType")] string Type, [property: JsonPropertyName("checkType")] string Comparison,
        [property: JsonPropertyName("checkSubject")] string? Subject = null, [property: JsonPropertyName("checkAmount")] int? Amount = null,
        [property: JsonPropertyName("subRequirements")] Requirement[]? Parts = null) : ICheckedRecord
    {
        /// <summary>
        /// An amount of 0 is enough, and so is a list of Parts, even an empty one. Otherwise the
        /// Type must be one of the three names, which are compared exactly: changing a letter in
        /// one, Unachieveable included, would make requirements of that type need an amount.
        /// </summary>
        public void Check() => ICheckedRecord.Require(
            Amount is not null || Parts is not null || Type is "TrueRequirement" or "Unachieveable" or "ApplicationVersionRequirement", "The requirement needs a checkAmount");
    }
}
