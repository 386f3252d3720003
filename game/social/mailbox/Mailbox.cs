namespace TarvelLogic;

public sealed class Mailbox;
