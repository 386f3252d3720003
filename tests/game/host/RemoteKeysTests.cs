/*
 * Compares the remote values that the cloud services deliver with a table written as text. The
 * table is cut into rows once, and the tests go through these rows, so a new value needs only a
 * new line. Start builds the services afresh with the given last values and returns the config
 * when it is ready; Values makes such a text from the rows. One test holds the table against the
 * defaults in the code, and another looks into the default of the guild party.
 */
using System.Globalization;
using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using OrrisKit;

namespace Tarvello.Tests;

/// <summary>Every remote value that game and framework read: its default, what the server makes of it, and what is left when that can't be read.</summary>
public sealed class RemoteKeysTests
{
    /// <summary>Key, type, default (a star stands for a longer text), and what a number reads as when the server's text is no number.</summary>
    private const string Table = """
        is_google_play_consent_enabled            bool    False       0
        chat_guide_channel_name                   text    Guide       0
        chat_global_channel_name                  text    Global      0
        ccpa_min_age                              int     16          0
        data_collector_company_name               text    Tarvello    0
        orriskit_request_timeout                  int     10          0
        TAG_MAX_BANNER_REFRESH_TIME               int     30          0
        TAG_MAX_BANNER_AD_ID_ANDROID              text                0
        TAG_MAX_BANNER_AD_ID_IOS                  text                0
        TAG_MAX_REWARDED_AD_ID_ANDROID            text                0
        TAG_MAX_REWARDED_AD_ID_IOS                text                0
        max_sdk_key                               text                0
        privacy_policy_link                       text    *           0
        terms_of_service_link                     text    *           0
        do_not_sell_my_data_link                  text    *           0
        rewarded_video_settings                   long    1           0
        rewarded_video_max_seconds_to_show_button long    3600        0
        rewarded_video_age_cooldown               long    1800        0
        support_contact_adress                    text    *           0
        exp_boost_multiplier_value                int     50          0
        exp_boost_video_cooldown                  int     6           0
        free_stamina_pot_video_cooldown           long    21600       0
        free_stamina_pot_video_amount             long    3           0
        enhance_all_req_lvl                       int     10          0
        enhance_all_cost                          int     10          0
        video_ticket_item_id                      int     151         0
        ad_skippers_offer_id                      int     46          0
        time_between_chat_msgs                    int     5           0
        redeem_codes_enabled                      bool    False       0
        extra_exp_formula_mul                     double  1.05        1.05
        boost_per_extra_level                     float   0.05        0
        extra_exp_formula_base                    int     1000000     0
        extra_level_min_req_lvl                   int     40          0
        top_bar_icon_test                         int     1           0
        max_guild_tag_chars                       int     6           0
        event_cardboard_cards_amount              int     9           0
        quests_claim_all_price                    int     2           0
        guild_party_close_ts                      int     1584835200  0
        guild_party_open_ts                       int     1584835200  0
        select_all_button_price                   int     25          0
        is_interstitial_enabled                   bool    False       0
        special_offer_price_index_decrement_time  int     604800      0
        guild_party_time                          int     3600        0
        feature_locks_config                      text    *           0
        guild_shop_config                         text    *           0
        app_review_reward                         text    *           0
        guild_base_emblem_config                  text    *           0
        guild_party_milestones                    text    *           0
        guild_party_config                        text    *           0
        """;

    /// <summary>
    /// Runs once, after the initializer of Rows, so the tests of this class share one new temporary
    /// folder instead of the user's own data.
    /// </summary>
    static RemoteKeysTests() => DataFolder.Path = Directory.CreateTempSubdirectory("tarvello").FullName;

    /// <summary>
    /// The columns are fixed: key up to 42, type up to 50, default up to 62, then the fallback. The
    /// longest key has 41 characters, so a longer one would run into the type. A line that is too
    /// short throws here and fails every test of the class. The line of extra_exp_formula_mul
    /// becomes the key, double, 1.05 as text and 1.05 as a number.
    /// </summary>
    private static readonly Row[] Rows = [.. Table.Split('\n').Select(static line => new Row(line[..42].Trim(), line[42..50].Trim(), line[50..62].Trim(), Number(line[62..])))];

    [Fact]
    public void WithoutAServerEachHasItsDefault()
    {
        var config = Start("");
        // The key stands on both sides of each comparison only so that a failure names it.
        foreach (var row in Rows)
        {
            if (row.Type == "bool")
                Assert.Equal((row.Key, bool.Parse(row.Default)), (row.Key, config.GetBoolValue(row.Key)));
            else if (row.Type != "text")
                Assert.Equal((row.Key, Number(row.Default)), (row.Key, Math.Round(config.GetNumber(row.Key), 6)));
            else if (row.Default != "*")
                Assert.Equal((row.Key, row.Default), (row.Key, config.GetStringValue(row.Key)));
        }

        // Texts with a star are not compared above; of this one at least the form of a mail
        // address is checked.
        Assert.Contains('@', config.GetStringValue(FirebaseRemoteDefaultConfig.SUPPORT_CONTACT_ADRESS));
    }

    [Fact]
    public void TheServerSValuesTakeTheirPlace()
    {
        // Each value differs from all defaults of its type: the truths are all False, no text is
        // "other" and no number is 7.5. So a match can only come from the server's values.
        var config = Start(Values(static row => row.Type switch { "bool" => true, "text" => "other", _ => 7.5 }));
        // The fraction survives even where the default is an int, while reading it as a long
        // rounds 7.5 to 8 instead of cutting it to 7.
        Assert.All(Rows, row => Assert.True(row.Type switch
        {
            "bool" => config.GetBoolValue(row.Key),
            "text" => config.GetStringValue(row.Key) == "other",
            _ => config.GetNumber(row.Key) == 7.5 && config.GetLongValue(row.Key) == 8,
        }, row.Key));
    }

    [Fact]
    public void WhatCanTBeReadFallsBackByTheTypeOfTheDefault()
    {
        var config = Start(Values(static _ => "neither number nor truth"));
        Assert.All(Rows, row =>
        {
            // Only the default of type double is kept, 1.05. The float of 0.05 reads as 0, as do
            // the int, long, bool and text rows.
            Assert.Equal((row.Key, row.Fallback), (row.Key, config.GetNumber(row.Key)));
            Assert.False(config.GetBoolValue(row.Key), row.Key);
        });
    }

    [Fact]
    public void TheTableIsCompleteAndTheTypesAreThoseOfTheCode()
    {
        Start("");
        // A boxed value matches only its exact type, so a default changed from int to long shows
        // up here. Whatever is no truth and no number counts as text.
        var types = new FirebaseRemoteDefaultConfig().GetDefaults().ToDictionary(static pair => pair.Key, static pair => pair.Value switch
        {
            bool => "bool",
            int => "int",
            long => "long",
            float => "float",
            double => "double",
            _ => "text",
        });
        // Goes one way only: a default without a row fails, while a row without a default is
        // allowed and is left out of the comparison of types below.
        Assert.Empty(types.Keys.Except(Rows.Select(static row => row.Key)));
        Assert.All(Rows.Where(row => types.ContainsKey(row.Key)), row => Assert.Equal((row.Key, row.Type), (row.Key, types[row.Key])));
    }

    [Fact]
    public void TheGuildPartyIsWhole()
    {
        var party = JObject.Parse(Start("").GetStringValue(FirebaseRemoteDefaultConfig.GUILD_PARTY_CONFIG));
        Assert.Equal(17, party["GuildPartyIngredientModels"]!.Count());
        Assert.Equal(5, party["TierItemNumbers"]!.Count());
        // The outer list must hold exactly one entry, and the nine milestones lie in its property
        // of the same name.
        Assert.Equal(9, party["Milestones"]!.Single()["Milestones"]!.Count());
        Assert.Equal(5, party["RankingRewards"]!.Count());
    }

    /// <summary>
    /// The table writes a point in its fractions, whatever the culture of the machine.
    /// </summary>
    private static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>
    /// One JSON object with an entry for each row; a key that stands twice in the table throws.
    /// </summary>
    private static string Values(Func<Row, object> value) => JsonConvert.SerializeObject(Rows.ToDictionary(static row => row.Key, value));

    /// <summary>Starts the cloud services beside an application object. The last values of the server lie where they are kept between two starts.</summary>
    private static FirebaseConfig Start(string lastValues)
    {
        Runtime.Start();
        PlatformServices.Current = new PlatformServices();
        OrrisKit.GameMaster.Firebase = new MobileAndEditorFirebase();
        Scenes.Keep(new SceneObject("Game", new GameMaster()));
        // Saved before the services are initialized, so that they find these values and not those
        // of the test before.
        OrrisKit.PlayerData.SaveData("remote_config_values", lastValues);
        var isReady = false;
        var firebase = OrrisKit.GameMaster.Firebase;
        firebase.CheckDependencies(() => firebase.Initialize(new FirebaseRemoteDefaultConfig(), () => isReady = true, false));
        // The config becomes ready through a callback while frames go by. After 1000 steps, ten
        // seconds of game time, the wait ends and the assertion fails instead of the test hanging.
        for (var frames = 0; !isReady && frames < 1000; frames++)
            Runtime.Step(0.01);
        Assert.True(isReady);
        return firebase.Config;
    }

    /// <summary>
    /// Default stays text because its type differs from row to row; the tests parse it according to
    /// Type.
    /// </summary>
    private sealed record Row(string Key, string Type, string Default, double Fallback);
}
