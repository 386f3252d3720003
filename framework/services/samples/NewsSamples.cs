/*
 * Builds three screens that show made-up news: a scrolling list of cards, one whole article, and a
 * carousel with dots. Each sample method puts its objects together and gives Screen a callback
 * that fills them. Screen hands it to Opening, which on its start makes a NewsSystem, feeds it the
 * result of Articles and calls back with the system's list. The factories are shared: CardOf
 * serves the list and the carousel, Head the cards and the article, Frame the two kinds of
 * picture.
 */
using Engine;
using OrrisKit.Behaviours;
using SkiaSharp;
using static OrrisKit.Samples.SampleLook;

namespace OrrisKit.Samples;

/// <summary>The news as a game could show them, with articles made up here.</summary>
internal static class NewsSamples
{
    /// <summary>One article's picture never comes.</summary>
    private const string NoPicture = "download image", NoTexture = "_loaded texture is null";

    /// <summary>
    /// In seconds, 259200, as it is added to a server timestamp.
    /// </summary>
    private const double InThreeDays = 3 * 86400;

    /// <summary>
    /// The base for running text: paragraphs take it as it is, links change the colour, and cards
    /// limit it to two lines.
    /// </summary>
    private static readonly TextStyle Small = Body with { Size = 17, MaxLines = 0, SmallestSize = 0, Place = TextPlace.Top, Align = TextAlign.Left };

    [Sample("news feed", Reports = new[] { NoPicture, NoTexture })]
    public static SceneObject Feed()
    {
        // The height of 100 is only a start: the column fits its content, and the pivot at the
        // upper edge makes it grow downwards, out of the masked view, where scrolling reaches it.
        var list = new SceneObject("Cards", new Column { Spacing = 16, FitsContent = true }).FillTop(100).PivotAt(0.5f, 1);
        var feed = new NewsFeedBehaviour(Card, list);
        var view = new SceneObject("List", new Mask(), new ScrollView { Content = list }, new HitArea()).Fill(24, 110, 24, 24);
        return Screen("NEWS", feed, news => feed.SetupNewses(news), view);
    }

    [Sample("news article")]
    public static SceneObject Article()
    {
        // Grows like the list of the feed. It starts at 330, which leaves 20 below the head with
        // its height of 310.
        var column = new Column { Spacing = 14, Padding = new Padding(22, 14), FitsContent = true };
        var body = new SceneObject("Body", column).FillTop(100, 330, 24, 24).PivotAt(0.5f, 1);
        var head = Head(out var parts);
        // One factory for each kind of component that can stand in the body. The header graphic
        // has none, since the head brings its own place for a picture.
        var view = new NewsBehaviour(body, head,
        [
            new(NewsComponentType.Paragraph, Paragraph), new(NewsComponentType.Image, Image),
            new(NewsComponentType.UrlText, TextLink), new(NewsComponentType.UrlImage, ImageLink),
        ]);
        var article = new SceneObject("Article", new Panel(Window), view) { new SceneObject("Head", head) { parts }.FillTop(310), body }.Fill(24, 110, 24, 24);
        // No owner is given, because the view already sits on the article's own object. Only the
        // first entry of the list is shown.
        return Screen("ARTICLE", null, news => view.Setup(news[0]), article);
    }

    [Sample("news carousel", After = 2, Reports = new[] { NoPicture, NoTexture })]
    public static SceneObject Carousel()
    {
        // The cards reach from 40 to 470 and the dots begin at 490. The height of 430 is the one
        // that Card uses too, and the parts of a card are placed for it.
        var cards = new SceneObject("Cards").FillTop(430, 40, 24, 24);
        var dots = new SceneObject("Dots", new Row { Align = Align.Center, Spacing = 14 }).FillTop(30, 490, 24, 24);
        // The carousel gets factories rather than finished objects, so each call has to make new
        // components. Fill lets a card take the whole area of the cards.
        var carousel = new NewsScrollBehaviour(static () => CardOf(new ScrollNewsBehaviour(), new CanvasGroup()).Fill(), Dot, cards, dots);
        return Screen("NEWS", carousel, carousel.Setup, new SceneObject("Carousel") { cards, dots }.Fill(0, 90, 0, 0));
    }

    private static SceneObject Screen(string title, Component? owner, Action<List<News>> show, SceneObject content)
    {
        // The callback isn't run here: Opening keeps it and calls it from OnStart, when there are
        // articles to show.
        var screen = new SceneObject("News", new Panel(Night), new SampleServices(), new Opening(show)) { Text(title, Title).FillTop(60, 30), content }.Fill();
        // The feed and the carousel are components without an object of their own, so the screen
        // carries them.
        if (owner != null)
            screen.Add(owner);
        return screen;
    }

    private static SceneObject Card() => CardOf().Size(672, 430);

    private static SceneObject CardOf(params Component[] others)
    {
        // The label starts empty; MiniNewsBehaviour gets it together with the button, the badge
        // and the ground.
        var (text, more) = (new Label("", Small with { MaxLines = 2 }), PillButton("More", "READ MORE", OrangePill, textSize: 17));
        var badge = new SceneObject("New", new Panel(RedPill.Normal)) { Text("NEW", SampleLook.Button with { Size = 15 }).Fill() };
        badge.Size(62, 30).At(Anchor.TopRight, -12, -12);
        var ground = new Panel(SampleLook.Card);
        var head = Head(out var parts);
        var card = new MiniNewsBehaviour(text, more) { _badgeNew = badge, _bodyBg = ground };
        // The text lies just below the head, from 312 to 364. The button is 48 high and ends 12
        // above the lower edge, so on a card of 430 it begins at 370 and leaves the text clear.
        return new SceneObject("Card", [ground, card, head, .. others])
        {
            parts,
            new SceneObject("Text", text).FillTop(52, 312, 22, 22),
            more.Size(190, 48).At(Anchor.BottomRight, -18, 12),
            badge,
        };
    }

    /// <summary>
    /// Gives back the component and its objects separately, because they end up in different
    /// places: a card carries the component itself, while the article has an extra object for it.
    /// The caller must add both.
    /// </summary>
    private static BaseNewsBehaviour Head(out SceneObject parts)
    {
        var title = new Label("", Heading with { Size = 24, Color = SKColors.White });
        var date = new Label("", Caption with { Align = TextAlign.Left, Color = SKColors.White, Outline = 2 });
        var left = new Label("", Caption with { Align = TextAlign.Left, Color = Gold });
        var (picture, waiting) = (new Picture { KeepsAspect = true }, Text("...", Title).Fill());
        var loader = new ImageAssetLoaderBehaviour(picture, waiting);
        var countdown = new StartFinishTimerBehaviour { _finishTimer = left };
        // Within the height of 310 the picture takes 14 to 226, the title 236 to 268. The date and
        // the countdown share one strip, 274 to 296; BaseNewsBehaviour is given both.
        parts = new SceneObject("Head")
        {
            new SceneObject("Picture", new Panel(Hollow), loader) { waiting, new SceneObject("Shown", picture).Fill(4, 4, 4, 4) }.FillTop(212, 14, 14, 14),
            new SceneObject("Title", title).FillTop(32, 236, 22, 22),
            new SceneObject("Date", date).FillTop(22, 274, 22, 22),
            new SceneObject("Countdown", countdown, left).FillTop(22, 274, 22, 22),
        }.FillTop(310);
        return new BaseNewsBehaviour(title, loader) { _publishDate = date, _timerBehaviour = countdown };
    }

    private static SceneObject Paragraph()
    {
        // The label fits its height to the text, so the 30 below is only where it starts.
        var text = new Label("", Small) { FitsHeight = true };
        return new SceneObject("Paragraph", new ParagraphNewsComponentBehaviour(text), text).Size(600, 30);
    }

    private static SceneObject TextLink()
    {
        var text = new Label("", Small with { Color = Gold }) { FitsHeight = true };
        var link = new UrlTextNewsComponentBehaviour(text);
        return new SceneObject("Link", link, text, new HitArea(), new Button(link.OnClickGoButton)).Size(600, 30);
    }

    private static SceneObject Image()
    {
        var frame = Frame(out var loader);
        // The object starts 120 high, like the square kept during loading; a finished picture may
        // take up to 600 by 160.
        var image = new ImageNewsComponentBehaviour(loader, frame) { _maxImageSize = new(600, 160), _imageSizeDuringLoading = new(120, 120) };
        return new SceneObject("Image", image) { frame }.Size(600, 120);
    }

    private static SceneObject ImageLink()
    {
        var frame = Frame(out var loader);
        var button = new SceneObject("Button", new HitArea());
        var link = new UrlImageNewsComponentBehaviour(loader, frame, button) { _maxImageSize = new(600, 120), _imageSizeDuringLoading = new(120, 120) };
        // Added afterwards, since each needs the other: the link takes the button's object in its
        // constructor, and the click handler belongs to the link.
        button.Add(new Button(link.OnClickGoButton));
        frame.Add(button.At(Anchor.Center));
        return new SceneObject("Image Link", link) { frame }.Size(600, 120);
    }

    /// <summary>
    /// The loader is handed out as well, because the picture components take it in their
    /// constructors along with the frame.
    /// </summary>
    private static SceneObject Frame(out ImageAssetLoaderBehaviour loader)
    {
        var (picture, waiting) = (new Picture(), Text("...", Caption).Fill());
        loader = new ImageAssetLoaderBehaviour(picture, waiting);
        return new SceneObject("Frame", loader) { waiting, new SceneObject("Picture", picture).Fill() };
    }

    private static SceneObject Dot()
    {
        // The same group goes to the object and to the indicator, so that what the indicator
        // changes is seen on the dot. A corner radius of 7 on a size of 14 makes it round.
        var group = new CanvasGroup { Alpha = 0.5f };
        return new SceneObject("Dot", new Panel(SKColors.White, 7), group, new NewsScrollPaginationIndicatorBehaviour(group)).Size(14, 14);
    }

    private static NewsesModel Articles()
    {
        // Taken once, so that both ends of the time frame rest on the same moment. At 1000000 the
        // second article would run from 999940 to 1259200: it has already begun and has three days
        // left.
        var now = Timer.ServerTimestamp();
        return new NewsesModel
        {
            News =
            [
                Article(1, "The meadow is in bloom", "6D4CDA", "#F4A6C0",
                    "Every flower of the second eon can be found again. Bring them home before the rain comes, for they bow to it.",
                    "Whoever finds all twelve keeps their scent for a week."),
                Article(2, "A night of falling stars", "3E2B81", "#54B7FF", "Look up.") with
                {
                    HasTimeFrame = true, Time = new TimeFrameModel { StartTs = now - 60, EndTs = now + InThreeDays },
                },
                Article(3, "A picture that never came", "4D3896", null, "Its place stays empty, and the rest can be read all the same."),
            ],
        };
    }

    /// <summary>
    /// Each article gets a header, its paragraphs, a picture, a text link and a picture link, so
    /// every factory of the article screen has something to show. A text link keeps its address in
    /// StringValue2, a picture link in StringValue.
    /// </summary>
    private static NewsModel Article(int id, string title, string color, string? picture, params string[] paragraphs) => new()
    {
        Id = id, Title = title, BodyColorHash = color, NewsTimestamp = Timer.ServerTimestamp(),
        Components =
        [
            new()
            {
                // Without a colour the header points to an address that leads nowhere, which
                // brings about the failed download that two of the samples name in Reports.
                ComponentType = NewsComponentType.HeaderGraphic,
                ImageBundle = picture == null ? new ImageBundle { HasImageUrl = true, ImageUrl = "nowhere" } : Paint(picture),
            },
            .. paragraphs.Select(static text => new NewsComponentModel { ComponentType = NewsComponentType.Paragraph, StringValue = text }),
            new() { ComponentType = NewsComponentType.Image, ImageBundle = Paint("#5FDE8A"), ImageAlignment = (int)Anchor.Center },
            new()
            {
                ComponentType = NewsComponentType.UrlText, StringValue = "Where the flowers grow", TextAlignment = 258,
                StringValue2 = "https://tarvello.example/meadow",
            },
            new()
            {
                ComponentType = NewsComponentType.UrlImage, StringValue = "https://tarvello.example/map", ImageBundle = Paint("#FFD46B"),
                ImageAlignment = (int)Anchor.Right,
            },
        ],
    };

    /// <summary>A hill before a sky of this colour.</summary>
    private static ImageBundle Paint(string color)
    {
        using var surface = SKSurface.Create(new SKImageInfo(480, 200));
        using var hill = new SKPaint { Color = SKColor.Parse("#2F8264"), IsAntialias = true };
        surface.Canvas.Clear(SKColor.Parse(color));
        // The oval's centre lies 30 below the lower edge of the picture. Its top is at 230 - 110 =
        // 120, so a hill 80 high is seen, and at the lower edge it is wider than the picture.
        surface.Canvas.DrawOval(300, 230, 320, 110, hill);
        using var image = surface.Snapshot();
        // Named after its colour, which tells the painted pictures apart.
        var bundle = new ImageBundle { Name = color };
        bundle.Encode(image, ImageBundleType.PNG);
        return bundle;
    }

    /// <summary>Opens once the application is there.</summary>
    private sealed class Opening(Action<List<News>> show) : Component, INewsSystemConfiguration
    {
        public double NewsValidityInSeconds => 0;

        public int ShortcutLength => 90;

        /// <summary>
        /// Painted anew at each call.
        /// </summary>
        public ImageBundle DefaultHeaderBundle => Paint("#896AEE");

        public void OpenNews(int id)
        {
        }

        public void OnHtmlReturnedData(string returnedData)
        {
        }

        public IReadOnlyDictionary<string, string>? GetHtmlParameters() => null;

        protected override void OnStart()
        {
            // Forgotten before the system is made and filled, so that articles seen in an earlier
            // run count as new again.
            GameplaySettings.DeleteKey(NewsStorage.NEWS_SEEN_IDS);
            var system = new NewsSystem(this);
            // Takes the place of an answer from outside. The list is asked for only afterwards, as
            // the system has no articles from here before.
            system.OnDataRefreshed(Articles());
            show(system.GetNewsList());
        }
    }
}
