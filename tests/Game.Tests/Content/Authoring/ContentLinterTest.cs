/*
 * Checks the rules for content by making mistakes on purpose: a test writes templates or texts
 * into a project, builds it and compares the errors with the expected ones. An error names the
 * file, the line, the rule and the problem, so the JSON contains line breaks where a test has to
 * tell positions apart. The content around a mistake must be valid, because an additional error
 * would fail the comparison. Rows without an expected error show that similar but correct content
 * passes.
 */
namespace Studio.Game.Tests;

public sealed class ContentLinterTest : IDisposable
{
    /// <summary>
    /// A valid period for the album rows, so that the date rules have nothing to report and another
    /// rule can be tested. It ends with a comma because the rows continue the object after it, and
    /// it is a constant because attribute arguments have to be.
    /// </summary>
    private const string AlbumDates = "\"start_calendar_date\": { \"year\": 2026, \"month\": 5, \"day\": 1 }, \"end_calendar_date\": { \"year\": 2026, \"month\": 6, \"day\": 1 }, ";

    /// <summary>
    /// xUnit creates the class anew for each test and each row, so the e_x of one row is gone
    /// before the next.
    /// </summary>
    private readonly ContentProject _project = new();

    public void Dispose() => _project.Dispose();

    /// <summary>
    /// A reference needs an existing template with the component that its use requires:
    /// e_resource_gems exists, but is no loot table or feature. A wrong value is reported at its
    /// own line. A missing one has no line, so that of the enclosing object is used, as for the
    /// second grant without a subject. In the row with sets_unlocked_by_collection_level, the
    /// thresholds 1 and 3 and then steps of 5 give rewards at levels 1, 3, 8 and 13, so 3 and 13
    /// are accepted and 14 isn't.
    /// </summary>
    [Theory]
    [InlineData("forced_offer", "\"offers_definitions\": [{ \"offers\": [{\n\"iap_etid\": 5 }] }]", "e_x.json(5): References: iap_etid refers to a template that doesn't exist: 5")]
    [InlineData("shop_catalog", "\"contents\": [{ \"item_id\": \"a\",\n\"lto_entity_template_id\": \"e_resource_gems\"\n}]", "e_x.json(5): References: lto_entity_template_id needs a template with the component lto, which e_resource_gems doesn't have")]
    [InlineData("grant_list", "\"grants\": [{}, {\n\"grant_type\": \"LootTableGrant\", \"grant_subject_id\":\n\"e_resource_gems\"\n}]", "e_x.json(6): References: grant_subject_id needs a template with the component loot_table, which e_resource_gems doesn't have")]
    [InlineData("grant_list", "\"grants\": [{},\n{ \"grant_type\": \"ResourceGrant\" }]", "e_x.json(5): References: grant_subject_id is missing: it must refer to a template with the component resource")]
    [InlineData("feature", "\"requirements\": { \"unlock\": [{\n\"requirement_type\": \"FeatureUnlockedRequirement\", \"check_amount\": 1,\n\"check_subject_id\": \"e_resource_gems\"\n}] }", "e_x.json(6): References: check_subject_id needs a template with the component feature, which e_resource_gems doesn't have")]
    [InlineData("feature", "\"requirements\": { \"visible\": [\n{ \"requirement_type\": \"PremiumAccountRequirement\" }] }", "e_x.json(5): RequirementAmounts: check_amount is missing. Use 1 for a condition that must be true")]
    [InlineData("feature", "\"requirements\": { \"visible\": [\n{ \"requirement_type\": \"FeatureUnlockedRequirement\", \"check_subject_id\":\n\"e_x\",\n\"check_amount\": 1 }] }", "e_x.json(4): Rings: The feature requires itself to be unlocked: e_x > e_x")]
    [InlineData("loot_table", "\"rolls\": [{ \"outcomes\": [{ \"grants\": [{ \"grant_type\": \"LootTableGrant\", \"grant_subject_id\":\n\"e_x\"\n}] }] }]", "e_x.json(4): Rings: The loot table contains itself: e_x > e_x")]
    [InlineData("grant_list", "\"grants\": [{ \"grant_type\": \"LeagueScoreGrant\",\n\"grant_subject\": \"Dance\" }]", "e_x.json(5): LeagueActions: The league service has no action Dance")]
    [InlineData("asset", "\"icon\": {\n\"path\": \"icons/lost\" }", "e_x.json(5): Pictures: The assets have no picture icons/lost")]
    [InlineData("feature", "\"feature_name\": {\n\"sheet\": \"Events\", \"key\": \"Lost Text\" }", "e_x.json(5): TextKeys: The sheet Events has no text lost_text")]
    [InlineData("feature_hard_bot", "\"offers\": [{\n\"gem_discount_loc\": \"lost\" }]", "e_x.json(5): TextKeys: The sheet Shop has no text lost")]
    [InlineData("collection_level_tuning", "\"reward_cycle\": [{}], \"collection_level_increases\": [1],\n\"dynamic_thresholds\": [{ \"frequency\": 5 }, {}]", "e_x.json(5): CollectionLevels: dynamic_thresholds needs entries with a frequency above 0")]
    [InlineData("shop_catalog", "\"contents\": [{ \"item_id\": \"a\" },\n{ \"item_id\": \"a\" }]", "e_x.json(5): ShopItems: Another item already has the id a, and players would see only one of them")]
    [InlineData("shop_catalog", "\"contents\": [\n{ \"item_id\": \"a\", \"item_layout\": { \"path\": \"UI/Shop/Lost\" } }]", "e_x.json(5): ShopItems: The assets have no layout UI/Shop/Lost")]
    [InlineData("shop_catalog", "\"contents\": [\n{ \"item_id\": \"a\", \"contents\": [{ \"grant_type\": \"ExtendAdFreeGrant\", \"grant_amount\": 5 }] }]", "e_x.json(5): ShopItems: The item a has no price: it needs a cost or a resource")]
    [InlineData("turn_progress_chest", "\"tuning\": [\n{ \"goal\": 5 }]", "e_x.json(5): TurnChests: A chest needs a goal and grants")]
    [InlineData("prize_wheel", "\"picks\": 8, \"pick_all_in_order\": true", "e_x.json(4): PrizeGames: A wheel needs at least two picks, and at least two wedges without requirements")]
    [InlineData("scratch_card", "\"rewards\": [{}]", "e_x.json(4): PrizeGames: A scratch card needs rewards, each with a grant and a layout")]
    [InlineData("bot_difficulty", "\"tuning\": [{}], \"winning_bot_score_tuning\": [{ \"score_offset_start\": [0, 1], \"score_offset_end\": [0, 1], \"min_turn_score\": [0, 1] }],\n\"losing_bot_score_tuning\": [{ \"requirements\": [{}] }]", "e_x.json(5): BotDifficulties: losing_bot_score_tuning needs an entry without requirements")]
    [InlineData("collection_level_tuning", "\"reward_cycle\": [{}], \"collection_level_increases\": [1], \"initial_thresholds\": [1, 3], \"dynamic_thresholds\": [{ \"frequency\": 5 }],\n\"sets_unlocked_by_collection_level\": { \"3\": true, \"13\": true, \"14\": true }", "e_x.json(5): CollectionLevels: sets_unlocked_by_collection_level can only contain levels at which players get a reward")]
    [InlineData("loot_table", "\"rolls\": [{ \"outcomes\": [{\n\"weight\": 0 }] }]", "e_x.json(5): Amounts: A weight of 0 counts as 1. To disable the outcome, remove it")]
    [InlineData("loot_table", "\"rolls\": [{ \"outcomes\": [{ \"grants\": [{ \"grant_type\": \"ExtendAdFreeGrant\",\n\"grant_amount\": -5 }] }] }]", "e_x.json(5): Amounts: grant_amount can't be below 0")]
    [InlineData("solo_challenge_tuning", "\"objectives\": [{ \"id\": 1,\n\"turn_limit\": 0 }]", "e_x.json(5): Amounts: turn_limit can't be 0")]
    [InlineData("solo_challenge_tuning", "\"objectives\": [\n{ \"id\": 1, \"turn_limit\": 5 }]", "e_x.json(5): NeededAmounts: target_score must be above 0")]
    [InlineData("high_score_event", "\n\"num_free_tries\": 1", "e_x.json(4): NeededAmounts: ticket_cost must be above 0")]
    [InlineData("prize_wheel", "\"picks\": 2, \"pick_all_in_order\": true,\n\"tables\": [{ \"items\": [{ \"grant\": { \"grant_type\": \"ExtendAdFreeGrant\", \"grant_amount\": 5 }, \"chance\": 0.5 }, { \"grant\": { \"grant_type\": \"ExtendAdFreeGrant\", \"grant_amount\": 9 }, \"chance\": 0.4 }] }]", "e_x.json(5): PrizeGames: The chances of a wheel's wedges must add up to 1")]
    [InlineData("solo_challenge_tuning", "\n\"reward_gems\": -1", "e_x.json(5): Amounts: reward_gems can't be below 0")]
    [InlineData("feature", "\"requirements\": { \"unlock\": [{ \"requirement_type\": \"CounterRequirement\", \"check_amount\": 1,\n\"check_subject\": \"album_compleet\" }] }", "e_x.json(5): Counters: Nothing increments the counter album_compleet")]
    [InlineData("duel_journey_local", "\"boss_characters\": [{ \"id\": \"finn\" },\n{ \"id\": \"finn\" }]", "e_x.json(5): Bosses: Another boss already has the id finn")]
    [InlineData("duel_journey_local", "\"boss_characters\": [{ \"id\": \"finn\",\n\"view_icon\": \"journey/lost\" }]", "e_x.json(5): Pictures: The assets have no picture journey/lost")]
    public async Task A_content_error_is_reported_with_its_file_and_line(string component, string fields, string expected)
    {
        _project.Add("e_x", $"\"components\": {{\n\"{component}\": {{ {fields} }} }}");
        // This fails on a second error too, so a row must be valid in other respects. The bot row,
        // for example, fills in winning_bot_score_tuning so that just the list for losing bots is
        // at fault.
        Assert.Equal(expected, Assert.Single(await _project.Build()));
    }

    [Fact]
    public async Task A_price_of_0_is_accepted_if_it_is_explicit()
    {
        // The same event without ticket_cost is an error above. The rule thus tells a missing
        // price from a price of 0, and a forgotten one can't make the event free.
        _project.Add("e_x", "\"components\": { \"high_score_event\": { \"num_free_tries\": 1, \"ticket_cost\": 0 } }");
        Assert.Empty(await _project.Build());
    }

    /// <summary>
    /// Some rules connect a tag with a component in both directions, so the row with the tag
    /// TileSet and the component tile_style gets two errors. Others compare neighbors: a tier's
    /// goal of 5 after a goal of 5 is too low, and a threshold may not fall from 9 to 8. A first
    /// level without a reward passes, while a second one doesn't.
    /// </summary>
    [Theory]
    [InlineData("Achievement", "achievement", "\"tiers\": [{ \"goals\": [{ \"score\": 1 }] },\n{}]", "e_x.json(7): AchievementGoals: Tier 2 has no goal")]
    [InlineData("Achievement", "achievement", "\"tiers\": [{ \"goals\": [{ \"score\": 5 }] },\n{ \"goals\": [{ \"score\": 5 }] }]", "e_x.json(7): AchievementGoals: The goal of tier 2 is too low: players would reach it before the tier starts")]
    [InlineData("Achievement", "achievement", "\"tiers\": [{ \"goals\": [{ \"score\": 5, \"rewards\": [\n{ \"grant_type\": \"ExtendAdFreeGrant\", \"grant_amount\": 5 }] }] }]", "e_x.json(7): AchievementRewards: The reward must be a resource")]
    [InlineData("Achievement", "achievement", "\"tiers\": [{ \"goals\": [{ \"score\": 5 }] }], \"score_action\": { \"any_requirements\": [\n{ \"custom_req\": { \"value\": \"ScoreAsValue\" } }] }", "e_x.json(7): AchievementScores: A custom_req needs use_value_as_score")]
    [InlineData("AchievementGroup", "achievement_group", "\"group_duration\": 5", "e_x.json(5): AchievementGroups: achievement_duration is missing: it determines how long each set of achievements lasts", "e_x.json(5): AchievementGroups: The group has 0 achievements but needs at least 2: num_achievements, or twice as many without allow_repeats")]
    [InlineData("AlbumCard", "album_card", "\"stars_amount\": 1, \"display_asset\": {\n\"path\": \"cards/lost\" }", "e_x.json(7): Pictures: The assets have no picture cards/lost")]
    [InlineData("Achievement", "achievement", "", "e_x.json(5): AchievementGoals: The achievement has no tiers")]
    [InlineData("AlbumEvent", "album_event", $"{AlbumDates}\"event_etid\":\n\"e_x\",\n\"album_subcategories\": [{{}}]", "e_x.json(8): AlbumPages: Page 1 has no cards")]
    [InlineData("AlbumEvent", "album_event", $"{AlbumDates}\n\"event_etid\": 0", "e_x.json(7): AlbumPages: event_etid must be the album's own name")]
    [InlineData("DailyBonusSystem", "daily_bonus", "\n\"last_claim_cooldown\": {}", "e_x.json(7): DailyBonusCoolDowns: last_claim_cooldown needs a variant")]
    [InlineData("DailyBonusSystem", "daily_bonus", "\"random_cards\": { \"card_count\": 5 },\n\"last_claim_cooldown\": { \"variants\": [{}] }", "e_x.json(7): DailyBonusCoolDowns: A bonus with random_cards can't have a last_claim_cooldown: claiming a card doesn't start it, so players could claim endlessly")]
    [InlineData("DailyBonusSystem", "daily_bonus", "\"time_of_day\": { \"reward_frequency_hours\": 24 },\n\"rv_ladder\": {}", "e_x.json(7): DailyBonusCoolDowns: rv_ladder needs a last_claim_cooldown: with any other, players could claim the free gift endlessly, or never")]
    [InlineData("DailyBonusSystem", "daily_bonus", "\"last_claim_cooldown\": { \"variants\": [{}] },\n\"rv_ladder\": { \"rv_reward_ladder\": [{}, {}, {}, {}, {}, {}] }", "e_x.json(7): DailyBonusCoolDowns: rv_ladder can have at most 5 steps")]
    [InlineData("DailyBonusSystem", "daily_bonus", "\n\"time_of_day\": { \"reward_frequency_hours\": 12 }", "e_x.json(7): DailyBonusCoolDowns: time_of_day needs a local_hour from 0 to 23, and a reward_frequency_hours of 24")]
    [InlineData("PiggyBank", "piggy_bank", "\"fill_amount\": 5, \"purchase_amount\": 6", "e_x.json(5): PiggyBanks: A piggy bank needs a resource_etid, an iap_etid, an amount_per_fill, and a purchase_amount of at most fill_amount")]
    [InlineData("LevelConfig", "level_config", "\"levels\": [{},\n{}]", "e_x.json(7): LevelPrizes: Level 2 has no reward")]
    [InlineData("LevelConfig", "level_config", "\"levels\": [{ \"threshold\": 9 },\n{ \"threshold\": 8, \"rewards\": [{}] }]", "e_x.json(7): LevelPrizes: Level 2 has a lower threshold than the one before")]
    [InlineData("AlbumEvent", "album_event", "\"event_etid\": \"e_x\",\n\"start_calendar_date\": { \"year\": 2026, \"month\": 13 }, \"end_calendar_date\": { \"year\": 2027, \"month\": 1, \"day\": 1 }", "e_x.json(7): Dates: This date doesn't exist")]
    [InlineData("AlbumEvent", "album_event", "\"event_etid\": \"e_x\",\n\"start_calendar_date\": { \"month\": 5, \"day\": 1 }, \"end_calendar_date\": { \"year\": 2027, \"month\": 1, \"day\": 1 }", "e_x.json(7): Dates: The date needs a year, a month and a day")]
    [InlineData("AlbumEvent", "album_event", "\"event_etid\": \"e_x\"", "e_x.json(5): AlbumPages: An album needs a start_calendar_date and an end_calendar_date")]
    [InlineData("AlbumEvent", "album_event", "\"event_etid\": \"e_x\",\n\"start_calendar_date\": { \"year\": 2026, \"month\": 5, \"day\": 1 },\n\"end_calendar_date\": { \"year\": 2026, \"month\": 4, \"day\": 9 }", "e_x.json(8): Dates: The end date must be after the start date")]
    [InlineData("TileStyle", "tile_style", "\"tile_prefab\": {\n\"path\": \"UI/Tiles/Lost\" }", "e_x.json(7): Pictures: The assets have no layout UI/Tiles/Lost")]
    [InlineData("TileSet", "tile_set", "\"tile_style_etids\": [\n-1]", "e_x.json(7): TileSets: -1 is not a tile style. Only premium sets can have empty slots")]
    [InlineData("TileSet", "tile_style", "", "e_x.json(5): TagComponents: The component tile_style needs the tag TileStyle", "e_x.json(3): TagComponents: The tag TileSet needs the component tile_set")]
    [InlineData("Resource", "resource", "", "e_x.json(2): TemplateNames: The sheet Resources has no text e_x", "e_x.json(2): TemplateNames: The sheet Resources has no text e_x_plural")]
    [InlineData("UXScript", "uxscript", "\"states\": [{ \"actions\": [{ \"hold\": {}, \"view_event\": { \"events\": [\n{ \"event_name\": \"ButtonTapped\" }] } }] }]", "e_x.json(7): TutorialEvents: There is no event ButtonTapped")]
    [InlineData("UXScript", "uxscript", "\"states\": [{ \"actions\": [{ \"hold\": {}, \"view_event\": { \"events\": [\n{ \"event_name\": \"RollComplete\" },\n{ \"event_name\": \"ButtonClicked\", \"event_criteria\": \"lost\" },\n{ \"event_name\": \"PopupClosed\", \"event_criteria\": \"LostDialog\" },\n{ \"event_name\": \"ScreenShown\", \"event_criteria\": \"Attic\" }] } }] }]", "e_x.json(7): TutorialEvents: The game never raises the event RollComplete", "e_x.json(8): TutorialEvents: No layout has a button with the eventButtonID lost", "e_x.json(9): TutorialEvents: There is no dialog LostDialog", "e_x.json(10): TutorialEvents: There is no screen Attic")]
    [InlineData("UXScript", "uxscript", "\"contexts\": [\n{ \"context\": \"LobbyScreenContext\", \"context_modifier\": \"x\" },\n{ \"context\": \"ExtraLettersPowerUpContext\" }], \"states\": [{ \"actions\": [\n{ \"show_home_tab\": { \"tabName\": \"attic\" } },\n{ \"lock_carousel\": { \"carousel_item_type\": \"Lost\" }, \"highlight_elements\": [{ \"name\": \"lost\" }] }] }]", "e_x.json(7): TutorialSteps: The game never starts tutorials in a context with a modifier", "e_x.json(8): TutorialSteps: The game never starts tutorials in the context ExtraLettersPowerUpContext", "e_x.json(9): TutorialSteps: The lobby has no tab attic", "e_x.json(10): TutorialSteps: The home screen has no card Lost", "e_x.json(10): TutorialSteps: No layout has the highlightKey lost")]
    [InlineData("UXScript", "uxscript", "\"suspend_persistence\": true", "e_x.json(5): TutorialSteps: suspend_persistence isn't allowed: if the game was killed, players would lose everything they did during the tutorial")]
    [InlineData("UXScript", "uxscript", "\"contexts\": [{ \"context\": \"LobbyScreenContext\" }], \"states\": [{ \"actions\": [{ \"hold\": {} }] }]", "e_x.json(5): TutorialSteps: A lobby tutorial must start with show_home_tab, because any tab may be open")]
    [InlineData("IAP", "iap", "\n\"native_bindings\": { \"Android\": \"x\" }", "e_x.json(2): TemplateNames: The sheet IaplocalizationSheet has no text e_x", "e_x.json(5): StoreProducts: native_bindings has no product id for IPhonePlayer")]
    public async Task A_content_error_in_a_tagged_template_is_reported_with_its_file_and_line(string tag, string component, string fields, params string[] expected)
    {
        _project.Add("e_x", $"\"tags\": [\"{tag}\"],\n\"components\": {{\n\"{component}\": {{\n{fields} }} }}");
        Assert.Equal(expected, await _project.Build());
    }

    /// <summary>
    /// What a prompt needs depends on its id: InterstitialAdEtid passes without is_internal, but
    /// FeatureRateApp doesn't.
    /// </summary>
    [Theory]
    [InlineData(KnownETs.FeatureRateApp, "{ \"is_forced\": true, \"is_internal\": true }, \"feature\": {}")]
    [InlineData(KnownETs.InterstitialAdEtid, "{ \"is_forced\": true }, \"feature\": {}")]
    [InlineData(KnownETs.InterstitialAdEtid, "{ \"is_forced\": true, \"alt_seconds\": [{ \"ignore_turns\": true }], \"tuning_options\": [{}] }, \"feature\": {}")]
    [InlineData(KnownETs.FeatureRateApp, "{ \"is_internal\": true }, \"feature\": {}", "The prompt needs is_forced; otherwise it is shown again and again")]
    [InlineData(KnownETs.FeatureRateApp, "{ \"is_forced\": true }, \"feature\": {}", "The prompt needs is_internal; otherwise subscribers never see it")]
    [InlineData(KnownETs.FeatureRateApp, "{ \"is_forced\": true, \"is_internal\": true }", "The prompt needs the component feature; otherwise it is never shown")]
    public async Task An_automatic_prompt_with_missing_settings_is_reported(int id, string tuning, params string[] expected)
    {
        // The prompt is recognized by its id, not by its name, so the table must contain the id
        // before the build. Otherwise e_prompt would get the next one, 97071.
        _project.Write("ids.txt", $"e_resource_gems\t97070\ne_prompt\t{id}\n");
        // The row closes the object of ad_tuning itself, so it can add the component feature
        // beside it or leave it out.
        _project.Add("e_prompt", $"\"components\": {{\n\"ad_tuning\": {tuning} }}");
        Assert.Equal(expected.Select(fault => "e_prompt.json(4): PlannedPrompts: " + fault), await _project.Build());
    }

    /// <summary>
    /// b&lt;a means that e_b requires e_a, and c&lt;ab that e_c requires both. In the second row,
    /// e_b and e_c follow the same task, and the branch is reported at the later one. In a loop,
    /// both tasks get an error.
    /// </summary>
    [Theory]
    [InlineData("a, b<a, c<b, d, e<d")]
    [InlineData("a, b<a, c<a", "c: e_a is already followed by e_b")]
    [InlineData("a, b, c<ab", "c: The task can't follow e_b, because it already follows e_a")]
    [InlineData("a<b, b<a", "a: The chain of required tasks leads back to this task", "b: The chain of required tasks leads back to this task")]
    public async Task Tasks_must_form_chains_without_branches_or_loops(string tasks, params string[] expected)
    {
        foreach (string[] task in tasks.Split(", ").Select(task => task.Split('<')))
        {
            // For c<ab, Skip leaves the text ab, and SelectMany takes it apart into letters, which
            // become e_a and e_b. A task without a < gets an empty list.
            string required = string.Join(",\n", task.Skip(1).SelectMany(names => names).Select(name => $"\"e_{name}\""));
            _project.Add("e_" + task[0], $"\"tags\": [\"Task\"], \"components\": {{ \"task\": {{ \"required_completed_tasks\": [\n{required}\n] }} }}");
        }

        Assert.Equal(expected.Select(text => $"e_{text[0]}.json(3): TaskChains{text[1..]}"), await _project.Build());
    }

    /// <summary>
    /// In the second row the marker belongs to a task of another group, so e_a has none. In the
    /// third, object 2 isn't defined. In the last, both ids are 0 and match, but an id must be
    /// above 0.
    /// </summary>
    [Theory]
    [InlineData("e_a", 1, 1)]
    [InlineData("e_b", 1, 1, "task_marker_params needs exactly one entry for each task of the group bay")]
    [InlineData("e_a", 1, 2, "A task adds or removes an object that isn't in task_object_params")]
    [InlineData("e_a", 0, 0, "Each entry of task_object_params needs a unique id above 0")]
    public async Task A_task_world_that_does_not_match_its_tasks_and_objects_is_reported(string task, int thing, int added, params string[] expected)
    {
        _project.Write("Texts/en-US/General.txt", "world_bay=Bay\n");
        _project.Add("e_a", "\"tags\": [\"Task\"], \"components\": { \"task\": { \"group_id\": \"bay\" } }");
        // e_b exists and is a valid task, so a marker for it isn't a broken reference but one for
        // the wrong group.
        _project.Add("e_b", "\"tags\": [\"Task\"], \"components\": { \"task\": { \"group_id\": \"hill\" } }");
        _project.Add("e_world", $"\"tags\": [\"TaskWorld\"], \"components\": {{\n\"task_world\": {{ \"task_group_id\": \"bay\", \"task_object_params\": [{{ \"id\": {thing} }}], \"task_marker_params\": [{{ \"add_objects\": [{{ \"id\": {added} }}], \"task_etid\": \"{task}\"\n}}] }} }}");

        Assert.Equal(expected.Select(text => "e_world.json(4): TaskWorlds: " + text), await _project.Build());
    }

    /// <summary>
    /// The limits must differ: a champion limit of 5 isn't above a promotion limit of 5, nor a
    /// promotion limit of 3 above a relegation limit of 3. Division 10 is the last, so it can't
    /// even have a relegation limit of 1.
    /// </summary>
    [Theory]
    [InlineData(5, 5, 3, 8)]
    [InlineData(5, 5, 3, 5, "champion_wins must be higher than promotion_wins and relegation_wins, and at most 10")]
    [InlineData(5, 3, 3, 8, "promotion_wins must be higher than relegation_wins")]
    [InlineData(10, 5, 1, 8, "relegation_wins must be 0 in the last division, because there is none below it")]
    [InlineData(11, 5, 3, 8, "Each division from 1 to 10 needs exactly one entry")]
    public async Task Divisions_with_invalid_numbers_or_win_limits_are_reported(int division, int promotion, int relegation, int champion, params string[] expected)
    {
        // Puts the row's numbers in place of one of ten valid entries. Math.Min lets division 11
        // replace division 10, so there are still ten entries, but one number is missing and
        // another is out of range. The other entries have no relegation_wins, which is accepted
        // even for division 10.
        var divisions = Enumerable.Range(1, 10).Select(number => number == Math.Min(division, 10)
            ? $"{{ \"division\": {division}, \"promotion_wins\": {promotion}, \"relegation_wins\": {relegation}, \"champion_wins\": {champion} }}"
            : $"{{ \"division\": {number}, \"promotion_wins\": 5, \"champion_wins\": 8 }}");
        _project.Add("e_x", $"\"components\": {{ \"zomper_seasons_tuning\": {{ \"divisions\": [{string.Join(", ", divisions)}] }} }}");
        Assert.Equal(expected.Select(fault => "e_x.json(3): Divisions: " + fault), await _project.Build());
    }

    [Fact]
    public async Task A_die_missing_from_the_list_of_its_set_is_reported()
    {
        // The set and its tiles refer to each other, and both directions must agree. e_a is listed
        // here and names the set; e_b names it without being listed, so the error is reported in
        // e_b.
        _project.Add("e_set", "\"tags\": [\"TileSet\"], \"components\": { \"tile_set\": { \"tile_style_etids\": [\"e_a\"] } }");
        foreach (string name in new[] { "e_a", "e_b" })
        {
            _project.Add(name, "\"tags\": [\"TileStyle\"], \"components\": { \"tile_style\": {\n\"tile_set_etid\": \"e_set\" } }");
        }

        Assert.Equal("e_b.json(4): TileSets: e_set doesn't list this tile", Assert.Single(await _project.Build()));
    }

    [Fact]
    public async Task A_placeholder_that_the_game_does_not_fill_is_reported()
    {
        _project.Write("Texts/en-US/General.txt", "hello=Hello {name}\nbye=Bye {nmae}");
        // The path in the error uses the separator of the platform, so it is made uniform before
        // the comparison.
        Assert.Equal("Texts/en-US/General.txt(2): Placeholders: The game provides no value for the placeholder {nmae}", Assert.Single(await _project.Build()).Replace('\\', '/'));
    }

    [Fact]
    public async Task Two_products_with_the_same_store_id_are_reported()
    {
        // A product without a text for its name is an error of its own, so both need one here.
        _project.Write("Texts/en-US/IaplocalizationSheet.txt", "e_a=A\ne_b=B\n");
        foreach (string name in new[] { "e_a", "e_b" })
        {
            // Both templates use x on Android, but name[2..] gives them the ids a and b on the
            // iPhone. That leaves one collision, reported at the later template.
            _project.Add(name, $"\"tags\": [\"IAP\"], \"components\": {{ \"iap\": {{ \"native_bindings\": {{\n\"Android\": \"x\", \"IPhonePlayer\": \"{name[2..]}\" }} }} }}");
        }

        Assert.Equal("e_b.json(4): StoreProducts: e_a already uses the product id x", Assert.Single(await _project.Build()));
    }

    /// <summary>
    /// Amounts of 1 and 2 count as different prizes even for the same resource, so the table is
    /// enough for two cards but not for three. With random amounts the error is reported in the
    /// loot table, although it is the cards that need fixed prizes.
    /// </summary>
    [Theory]
    [InlineData(2, "ResourceGrant")]
    [InlineData(3, "ResourceGrant", "e_cards.json(4): FixedPrizes: There must be at least two cards, and a different prize for each")]
    [InlineData(2, "RandomResourceGrant", "e_loot.json(4): FixedPrizes: The loot table is used for cards, so its prizes must be fixed amounts of resources")]
    public async Task Daily_bonus_cards_without_enough_fixed_prizes_are_reported(int cards, string type, params string[] expected)
    {
        // The resource is given by its id, and the loot table below by its name. References accept
        // both forms.
        _project.Add("e_loot", $"\"components\": {{\n\"loot_table\": {{ \"rolls\": [{{ \"outcomes\": [{{ \"grants\": [{{ \"grant_type\": \"{type}\", \"grant_amount\": 1, \"grant_subject_id\": 97070 }}, {{ \"grant_type\": \"{type}\", \"grant_amount\": 2, \"grant_subject_id\": 97070 }}] }}] }}] }} }}");
        _project.Add("e_cards", $"\"tags\": [\"DailyBonusSystem\"], \"components\": {{ \"daily_bonus\": {{\n\"random_cards\": {{ \"card_count\": {cards},\n\"loot_table_entity_template_id\": \"e_loot\" }} }} }}");
        Assert.Equal(expected, await _project.Build());
    }

    /// <summary>
    /// The loot has two different prizes. Three cards are fine if max_lose_chance is above 0,
    /// because one of them is then the loss: 2 + 1 = 3. Without it, a third prize is needed. With a
    /// loss and a jackpot, two cards leave no room for a prize.
    /// </summary>
    [Theory]
    [InlineData("\"cards\": 2")]
    [InlineData("\"cards\": 3, \"max_lose_chance\": 5")]
    [InlineData("\"cards\": 3", "There are fewer different prizes than cards (3)")]
    [InlineData("\"cards\": 2, \"max_lose_chance\": 5, \"jackpot\": true", "There are too few cards for the prize, the jackpot, the loss and the dice")]
    public async Task A_prize_stage_with_too_few_prizes_or_cards_is_reported(string stage, params string[] expected)
    {
        _project.Add("e_x", $"\"components\": {{ \"pick_prize\": {{ \"cooldown\": 5, \"retry_costs\": [{{ \"cost\": 5 }}], \"play_again_costs\": [{{ \"cost\": 5 }}],\n\"stages\": [\n{{ {stage}, \"loot\": {{ \"rolls\": [{{ \"outcomes\": [{{ \"grants\": [{{ \"grant_type\": \"ResourceGrant\", \"grant_amount\": 1, \"grant_subject_id\": 97070 }}, {{ \"grant_type\": \"ResourceGrant\", \"grant_amount\": 2, \"grant_subject_id\": 97070 }}] }}] }}] }} }}] }} }}");
        Assert.Equal(expected.Select(fault => "e_x.json(5): PickPrizeStages: " + fault), await _project.Build());
    }

    [Fact]
    public async Task A_child_template_that_inherits_the_abstract_tag_is_reported()
    {
        // e_child has no tags, so it takes over those of e_base, including Abstract. That is right
        // for the parent, which gets no error, but wrong for the child, where the error points to
        // the line with inherits.
        _project.Add("e_base", "\"tags\": [\"Abstract\"], \"components\": {}").Add("e_child", "\"inherits\": \"e_base\"");
        Assert.Equal(
            "e_child.json(3): ConcreteChildren: The template has no tags of its own, so it inherits the abstract tag of its parent",
            Assert.Single(await _project.Build()));
    }

    [Fact]
    public async Task An_inherited_error_is_reported_in_the_file_of_the_parent()
    {
        _project.Add("e_base", "\"tags\": [\"Abstract\"],\n\"components\": { \"achievement\": {\n\"tiers\": [{}] } }");
        // The child's own tags replace the inherited ones, so it isn't abstract and is checked as
        // an achievement, with the component of its parent.
        _project.Add("e_child", "\"inherits\":\n\"e_base\",\n\"tags\": [\"Achievement\"]");
        Assert.Equal("e_base.json(5): AchievementGoals: Tier 1 has no goal", Assert.Single(await _project.Build()));
    }
}
