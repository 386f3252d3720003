/*
 * Covers news from the downloaded feed to the card, article, carousel and list that show it.
 * NewsSystem turns the records of a NewsesModel into News objects and takes its limits and
 * defaults from Host. Most tests put a feed in through OnDataRefreshed, by way of Add or directly,
 * and then set up a view made of bare scene objects. Views are kept in the scene with Scenes.Keep,
 * and game time is moved by hand, so timed changes happen just when a test runs them.
 */
using System.Numerics;
using Engine;
using Newtonsoft.Json;
using OrrisKit.Behaviours;

namespace OrrisKit.Tests;

public sealed class NewsTests : IDisposable
{
    /// <summary>Not what an author would write.</summary>
    private const string Mixed =
        """{"News": [{"Id": 3, "Title": "c"}, null, {"Id": 1, "Components": [null, {"ComponentType": 77}]}, {"Id": 3, "Title": "again"}]}""";

    private readonly ApiGame _game = new();
    private readonly Host _host = new();
    private readonly NewsSystem _system;

    public NewsTests() => _system = new NewsSystem(_host);

    public void Dispose()
    {
        // The system goes first, while the game that it was made in still exists.
        _system.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void TheFeedComesAsAConfigurationAndReplacesTheLastOne()
    {
        _game.Server.On("GET /api/orriskit/jsonConfigs/get",
            FakeAnswer.Api(new { Status = 1, Json = Mixed, Md5 = "1" }),
            FakeAnswer.Api(new { Status = 1, Json = """{"News": [{"Id": 1}]}""", Md5 = "2" }),
            FakeAnswer.Api(new { Status = 1, Json = "{}", Md5 = "3" }));
        ApiGame.Wait(_system.GetConfigAsync());
        var first = _system.GetNewsList();
        // The null entry is skipped, and of the two entries with Id 3 the first one stays. A
        // missing title becomes an empty string, and a component of unknown kind does not cost the
        // entry its place.
        Assert.Equal([(3, "c"), (1, "")], first.Select(static news => (news.Id, news.Title)));
        Assert.True(_system.IsSomethingNew());

        // Two more downloads: one leaves a single entry, and the other, "{}" without a list,
        // empties the feed.
        foreach (var ids in new[] { new[] { 1 }, [] })
        {
            var isDone = false;
            _system.CheckDependencies(() => isDone = true, forceDownloadConfig: true);
            ApiGame.Until(() => isDone);
            Assert.Equal(ids, _system.GetNewsList().Select(static news => news.Id));
        }

        // A new feed disposes the objects of the last one, even where an Id such as 1 is in both.
        // A view must fetch its News again and not hold on to an old one.
        Assert.All(first, static news => Assert.True(news.IsDisposed));
        Assert.Null(_system.GetNews(3));
    }

    [Theory]
    // the paragraphs, what a card shows of them, and whether there is more to read
    [InlineData("0123456789", "0123456789", false)]
    [InlineData("0123456789a", "0123456789...", true)]
    [InlineData("012345678😀", "012345678...", true)]
    [InlineData("short|short", "short", true)]
    [InlineData("", "", false)]
    public void ACardShowsTheBeginning(string paragraphs, string text, bool hasMore)
    {
        // ShortcutLength is 10, counted in UTF-16 units. The emoji takes two of them, the tenth
        // and the eleventh, so cutting at 10 would split it; the text ends after 9 characters
        // instead. With two paragraphs the first is shown whole, and there is still more to read.
        var news = Add(new NewsModel { Id = 7, Components = [.. paragraphs.Split('|').Select(static text => Part(NewsComponentType.Paragraph, text))] });
        var card = Keep(Card());

        card.Setup(news);

        Assert.Equal((text, hasMore), (card._shortenDescriptionOrFirstParagraph.Text, card._buttonReadMore.IsActiveSelf));
        // Showing the card makes the news old at once, yet the badge stays for this first showing.
        // If there is nothing more to read, the card alone also makes it seen.
        Assert.Equal((true, !hasMore, false), (card._badgeNew!.IsActiveSelf, news.IsSeen, news.IsNew));
        // Asked again, the badge depends on whether the news has been seen, and so stays only
        // where there is more to read.
        card.SetupBadge();
        Assert.Equal(hasMore, card._badgeNew.IsActiveSelf);
        // A second storage has to find what the first one noted, which shows that the marks are
        // saved.
        using var later = new NewsStorage();
        Assert.Equal((1, hasMore ? 0 : 1), (later.OldNews.Count, later.SeenNews.Count));
    }

    [Theory]
    [InlineData("https://a.example/n", "https://a.example/n?a=1%262&b=%C3%BC%23&")]
    [InlineData("https://a.example/n?id=1", "https://a.example/n?id=1&a=1%262&b=%C3%BC%23&")]
    [InlineData("file:///etc/passwd", null)]
    [InlineData("calc.exe", null)]
    public void AnArticleCanBeAWebPageAndNothingElse(string address, string? opened)
    {
        var pages = new List<string>();
        // Takes the place of the real opener, so the test can note the page without starting a
        // browser. True reports it as opened.
        WebLinks.Opener = page =>
        {
            pages.Add(page);
            return true;
        };
        // Both values need escaping: "1&2" becomes 1%262 and "ü#" becomes %C3%BC%23. They follow a
        // question mark, or an ampersand if the address already has a query.
        _host.Parameters = new Dictionary<string, string> { ["a"] = "1&2", ["b"] = "ü#" };
        Add(new NewsModel { Id = 1, IsHtml = true, HtmlUrl = address }).ReadMore();
        Assert.Equal(opened == null ? [] : [opened], pages);
        // A web article never goes through the host's own view, not even when its address is
        // refused.
        Assert.Empty(_host.Opened);
    }

    [Fact]
    public void TimesColoursAndPicturesFallBackToTheUsual()
    {
        var now = Timer.ServerTimestamp();
        // Each value is missing, broken or on an edge: a colour that is not hexadecimal, a
        // timestamp that is not a number, and a time frame that ends when it starts.
        var news = Add(new NewsModel
        {
            Id = 1, BodyColorHash = "10zz", TitleColorHash = "FF0000", HasAppearTime = true, NewsAppearTime = now + 60,
            NewsTimestamp = double.NaN, Time = new TimeFrameModel { StartTs = now, EndTs = now },
        });
        Assert.Equal((null, (byte)255, false), (news.BodyColor, news.HeaderColor!.Value.Red, news.IsTimeAppear()));
        Assert.NotEmpty(news.PublishDate());
        // A frame with equal start and end counts as one without limits: it is active and has no
        // time left to show.
        Assert.Equal((true, ""), (news.TimeFrame.IsActive, news.TimeFrame.SecondsLeftToEnd()));
        Assert.Equal((false, _host.DefaultHeaderBundle), (news.HasHeaderImage, news.GetHeaderBundle()));
        Assert.False(_system.IsSomethingNew());
        // The news appears 60 seconds from now, so one second more takes the clock past that
        // moment.
        ServicesGame.Run(61, 1);
        Assert.True(_system.IsSomethingNew());
    }

    [Fact]
    public void RecordsAreWrittenWithoutWhatTheirKindDoesNotUse()
    {
        var part = new NewsComponentModel { ComponentType = NewsComponentType.Image, StringValue = "left over", ImageBundle = new ImageBundle() };
        // StringValue belongs to other kinds of component, so it is left out of the text for an
        // image. The object itself keeps the value.
        var written = JsonConvert.SerializeObject(part);
        Assert.DoesNotContain("StringValue", written);
        Assert.Contains("ImageBundle", written);
        Assert.Equal("left over", part.StringValue);
        Assert.Equal("""{"LastNewsTimestamp":5.0,"Checksums":[]}""", new Requests.DownloadNewsesRequest(5).GetParams()["requestModel"]);
        Assert.Equal("api/orriskit/newsSystem/download", new Requests.DownloadNewsesRequest(5).Path());
    }

    [Fact]
    public void AnArticleHasItsPartsInTheirOrderOnce()
    {
        var (body, head) = (new SceneObject("Body"), Head());
        // A template rather than an object, since each paragraph needs a scene object of its own.
        Template part = static () => new SceneObject("Part", new ParagraphNewsComponentBehaviour(new Label()));
        // Only paragraphs and web texts have a template here. The header graphic and the image of
        // the article below have none and are passed over without a gap in the order.
        var view = new NewsBehaviour(body, head, [new(NewsComponentType.Paragraph, part), new(NewsComponentType.UrlText, part)]);
        var screen = new SceneObject("View", view) { new SceneObject("Head", head), body };
        Scenes.Keep(screen);
        var news = Add(new NewsModel
        {
            Id = 1,
            Components =
            [
                Part(NewsComponentType.Paragraph, "a"), Part(NewsComponentType.HeaderGraphic, ""), Part(NewsComponentType.Image, ""),
                Part(NewsComponentType.UrlText, "b"), Part(NewsComponentType.Paragraph, new string('x', 1_000_000)),
            ],
        });

        view.Setup(news);
        // Setting up the same article again must replace its parts; otherwise the list below would
        // hold each of them twice.
        view.Setup(news);

        // The million letters are cut to 20,000, which bounds what one text has to lay out.
        Assert.Equal(["a", "b", new string('x', 20_000)], body.Children.Select(static child => child.Get<ParagraphNewsComponentBehaviour>()!._text.Text));
        Assert.True(news.IsSeen);
        screen.SetActive(false);
        // The parts are removed shortly after the view is hidden, so the body is looked at after a
        // short run.
        ServicesGame.Run(0.1);
        Assert.Empty(body.Children);
    }

    [Theory]
    // the picture, how much it is enlarged, the limits, and how it is shown
    [InlineData(200, 100, 2, 300, 0, 300, 150)]
    [InlineData(100, 300, 1, 0, 150, 50, 150)]
    [InlineData(40, 20, 1, 300, 300, 40, 20)]
    public void APictureInAnArticleKeepsItsShape(int width, int height, int multiplier, int maxWidth, int maxHeight, int shownWidth, int shownHeight)
    {
        var frame = new SceneObject("Frame");
        var loader = new ImageAssetLoaderBehaviour(new Picture());
        frame.Add(loader);
        frame.Add(new SceneObject("Picture", loader._targetImage));
        // The size is multiplied first and then fitted, with 0 meaning no limit. For 200 by 100
        // doubled, 400 by 200 shrinks by 300/400 to 300 by 150. For 100 by 300 the height halves
        // to 150, and the width to 50. The 40 by 20 picture is below both limits and is not
        // enlarged.
        var part = Keep(new ImageNewsComponentBehaviour(loader, frame) { _imageSizeMultiplier = multiplier, _maxImageSize = new Vector2(maxWidth, maxHeight) },
            frame);
        using var surface = SkiaSharp.SKSurface.Create(new SkiaSharp.SKImageInfo(width, height));
        using var image = surface.Snapshot();
        // Hands the picture over as if it had just been loaded, so no bundle or server is needed.
        loader.OnloadComplete(image);
        Assert.Equal(new Vector2(shownWidth, shownHeight), frame.Box.ActualSize);
        // The part takes the height of its picture, so what follows in an article can be placed
        // below it.
        Assert.Equal(shownHeight, part.Box.Height);
    }

    [Fact]
    public void TheCarouselShowsWhatIsReadyAndGoesRound()
    {
        ServicesGame.Enter();
        var carousel = new NewsScrollBehaviour(static () => new SceneObject("Card", Card(), Head(), new ScrollNewsBehaviour(), new CanvasGroup()), static () =>
        {
            var group = new CanvasGroup();
            return new SceneObject("Dot", group, new NewsScrollPaginationIndicatorBehaviour(group));
        }, new SceneObject("Cards"), new SceneObject("Dots")) { _secondsBetweenNews = 0 };
        Keep(carousel, carousel._contentParent, carousel._paginationParent);
        carousel.Setup([]);
        // With no cards there is nowhere to go, and the index must stay 0 rather than go below it.
        EventManager.OnSwipeRightDetected.Invoke();
        Assert.Equal(0, carousel.CurrentIndex);

        var picture = ImageTests.Inline(20);
        var header = new NewsComponentModel { ComponentType = NewsComponentType.HeaderGraphic, ImageBundle = picture };
        _system.OnDataRefreshed(new NewsesModel { News = [.. Enumerable.Range(0, 5).Select(Model)] });
        carousel.Setup(_system.GetNewsList());
        // Of five entries the carousel takes 0, 2 and 4: entry 1 has no header picture and entry 3
        // has not appeared yet. Index counts the cards shown and so differs from the Id.
        Assert.Equal([0, 1, 2], new[] { 0, 2, 4 }.Select(key => carousel.GetNewsBehaviour(key)!.Index));
        // A swipe to the right goes back, and from the first card that means round to the last,
        // index 2.
        EventManager.OnSwipeRightDetected.Invoke();
        ServicesGame.Run(1);
        Assert.Equal(2, carousel.CurrentIndex);
        Assert.Equal([0, 0, 1], carousel._contentParent.Children.Select(static card => card.Get<CanvasGroup>()!.Alpha));
        // With 0 seconds between news the carousel does not move by itself, however long it runs.
        ServicesGame.Run(100, 1);
        Assert.Equal(2, carousel.CurrentIndex);
        carousel._secondsBetweenNews = 5;
        // After 5 seconds it goes forward, and from the last card round to the first.
        ServicesGame.Run(5, 1);
        Assert.Equal(0, carousel.CurrentIndex);
        // Even with a limit of 0 one card is left active.
        carousel._maxNewsCount = 0;
        carousel.Setup(_system.GetNewsList());
        Assert.Single(carousel._contentParent.Children, static card => card.IsActiveSelf);

        var feed = Keep(new NewsFeedBehaviour(static () => new SceneObject("Card", Card(), Head()), new SceneObject("Feed")));
        feed.SetupNewses(_system.GetNewsList());
        // The feed needs no header picture, so it also shows entry 1 and leaves out just entry 3:
        // four cards.
        Assert.Equal(4, feed._newsFeed.Children.Count(static card => card.IsActiveSelf));

        // Entry 3 appears at 1e12 seconds, far beyond the clock of any test.
        NewsModel Model(int id) => new() { Id = id, HasAppearTime = id == 3, NewsAppearTime = 1e12, Components = id == 1 ? [] : [header] };
    }

    private static NewsComponentModel Part(NewsComponentType type, string text) => new() { ComponentType = type, StringValue = text };

    private static BaseNewsBehaviour Head()
    {
        var (title, picture) = (new Label(), new Picture());
        // Gives the label and the picture a place in a scene object; callers add the returned
        // component to a tree of their own.
        _ = new SceneObject("Parts") { new SceneObject("Title", title), new SceneObject("Picture", picture) };
        return new BaseNewsBehaviour(title, new ImageAssetLoaderBehaviour(picture));
    }

    /// <summary>
    /// It has no header part of its own; where one is needed, Head() is put beside it in the same
    /// scene object.
    /// </summary>
    private static MiniNewsBehaviour Card() => new(new Label(), new SceneObject("More")) { _badgeNew = new SceneObject("New"), _baseNewsBehaviour = null };

    private static T Keep<T>(T component, params SceneObject[] children)
        where T : Component
    {
        // The component gets its holder before the children are added, and the whole tree enters
        // the scene in one go.
        var holder = new SceneObject(typeof(T).Name, component);
        foreach (var child in children)
            holder.Add(child);
        Scenes.Keep(holder);
        return component;
    }

    private News Add(NewsModel model)
    {
        // Puts in a feed of this one entry, replacing any earlier one. The Id must be one that the
        // system accepts, or the result is null despite the exclamation mark.
        ServicesGame.Enter();
        _system.OnDataRefreshed(new NewsesModel { News = [model] });
        return _system.GetNews(model.Id)!;
    }

    private sealed class Host : INewsSystemConfiguration
    {
        public List<int> Opened { get; } = [];

        public Dictionary<string, string>? Parameters { get; set; }

        /// <summary>
        /// With 0 the tests still expect fresh entries to count as new, so it does not make them
        /// expire at once.
        /// </summary>
        public double NewsValidityInSeconds => 0;

        public int ShortcutLength => 10;

        public ImageBundle DefaultHeaderBundle { get; } = new() { Name = "usual" };

        public void OpenNews(int id) => Opened.Add(id);

        public void OnHtmlReturnedData(string returnedData)
        {
        }

        public IReadOnlyDictionary<string, string>? GetHtmlParameters() => Parameters;
    }
}
